namespace Courtlark.Client;

/// <summary>The course of an exercise.</summary>
public class PractiseBehaviour
{
    /// <summary>So often the player has done what the exercise asks.</summary>
    public uint num_complete;
}
