global using System.Numerics;
global using Courtlark.Client;
global using Courtlark.Engine;
global using Courtlark.Match;
global using Courtlark.Net;
global using Courtlark.Protocol;
global using SDKManager;
global using vesk.proto.msg;
global using BallState = Courtlark.Match.BallState;
global using Core = vesk.proto.msg.core;
global using MatchType = vesk.proto.msg.MatchType;
global using Number = IM.Number;
global using RoleHall = vesk.proto.msg.RoleHall;
global using RoleHonor = vesk.proto.msg.RoleHonor;

// There is one engine, and one client on it, in a process.
[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)]
