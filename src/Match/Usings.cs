global using Courtlark.Match;
global using IM;
global using vesk.proto.config.core;
global using vesk.proto.msg.core;
global using Math = IM.Math;
global using Quaternion = IM.Quaternion;
global using Random = IM.Random;
global using Vector2 = IM.Vector2;
global using Vector3 = IM.Vector3;
