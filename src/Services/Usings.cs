global using Courtlark.Match;
global using Courtlark.Net;
global using Courtlark.Protocol;
global using vesk.proto.msg;
global using MatchType = vesk.proto.msg.MatchType;
global using Math = System.Math;
