global using Courtlark.Match;
global using Courtlark.Protocol;
global using vesk.proto.msg;
global using Math = System.Math;
