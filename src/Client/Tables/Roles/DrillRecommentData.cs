/*
 * Holds a vocation, a class and their prop ids, without logic.
 */
namespace Courtlark.Client;

public sealed class DrillRecommentData
{
    public int vocation;
    public int class_id;
    public List<int> props = [];
}
