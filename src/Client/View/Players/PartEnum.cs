namespace Courtlark.Client;

public enum PartEnum
{
    epaulet,
    encircle,
    back,
    r_jewelry,
    l_jewelry,
    shoes,
    head,
    jacket,
    pants,
    count,
}
