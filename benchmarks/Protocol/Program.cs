using BenchmarkDotNet.Running;

BenchmarkRunner.Run<Courtlark.Benchmarks.Protocol.Codecs>(args: args);
