global using Courtlark.Match;
global using Courtlark.Protocol;
global using vesk.proto.msg;

// All links share the list of requests that wait, and the log.
[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)]
