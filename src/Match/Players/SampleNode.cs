namespace Courtlark.Match;

/// <summary>The parts of a body that clips are sampled for.</summary>
public enum SampleNode { Root, RHand, Ball, Count }
