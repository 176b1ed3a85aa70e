namespace Courtlark.Client;

/// <summary>A box along the axes of the world, for views and scripts.</summary>
public readonly record struct Bounds(Vector3 Center, Vector3 Size);
