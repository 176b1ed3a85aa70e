namespace Courtlark.Client;

/// <summary>The parts of an outfit that move when their wearer makes a notable play.</summary>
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
