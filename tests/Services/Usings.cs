global using Courtlark.Net;
global using Courtlark.Protocol;
global using vesk.proto.msg;
global using static vesk.proto.msg.MsgID;
global using MatchType = vesk.proto.msg.MatchType;
