// Plain names of records are the messages'; the match's own copies are Core.PlayerData and so on.
global using System.Numerics;
global using Courtlark.Client;
global using Courtlark.Engine;
global using Courtlark.Match;
global using Courtlark.Net;
global using Courtlark.Protocol;
global using HalvexSDK.Ovra;
global using SDKManager;
global using vesk.proto.msg;
global using BallState = Courtlark.Match.BallState;
global using BName = Courtlark.Match.SkillBuff.BName;
global using Core = vesk.proto.msg.core;
global using DataType = vesk.proto.msg.DataInfo.DataType;
global using GoodsAttrConfig = vesk.proto.config.GoodsAttrConfig;
global using MatchType = vesk.proto.msg.MatchType;
global using Number = IM.Number;
global using RoleHall = vesk.proto.msg.RoleHall;
global using RoleHonor = vesk.proto.msg.RoleHonor;
