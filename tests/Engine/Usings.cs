global using System.Numerics;
global using Courtlark.Engine;

// There is one engine in a process.
[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)]
