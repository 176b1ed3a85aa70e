namespace Courtlark.Engine;

public readonly record struct Edge(SceneObject? To, float Part = 0, float Offset = 0);
