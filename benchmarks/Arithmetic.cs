using BenchmarkDotNet.Attributes;
using IM;
using Math = IM.Math;
using Random = IM.Random;

namespace Courtlark.Benchmarks;

/// <summary>The arithmetic of the match, beside the same on plain 64-bit integers. A figure is the time of one operation.</summary>
[ShortRunJob]
public class Arithmetic
{
    const int COUNT = 1024;

    readonly long[] integers = new long[COUNT];
    readonly Number[] numbers = new Number[COUNT];
    readonly Vector3[] vectors = new Vector3[COUNT];
    readonly Random random = new(1);

    [GlobalSetup]
    public void Fill()
    {
        for (var i = 0; i < COUNT; i++)
        {
            integers[i] = random.Range(1, 20000);
            numbers[i] = new((int)integers[i]);
            vectors[i] = new(random.Range((Number)(-8), 8), random.Range((Number)0, 3), random.Range((Number)0, 14));
        }
    }

    [Benchmark(OperationsPerInvoke = COUNT)]
    public long IntegerSum()
    {
        var sum = 0L;
        foreach (var value in integers)
            sum += value;
        return sum;
    }

    [Benchmark(OperationsPerInvoke = COUNT)]
    public Number Sum()
    {
        var sum = Number.zero;
        foreach (var value in numbers)
            sum += value;
        return sum;
    }

    [Benchmark(OperationsPerInvoke = COUNT)]
    public long IntegerProduct()
    {
        var product = 1024L;
        foreach (var value in integers)
            product = product * value >> 10;
        return product;
    }

    [Benchmark(OperationsPerInvoke = COUNT)]
    public Number Product()
    {
        var product = Number.one;
        foreach (var value in numbers)
            product *= value;
        return product;
    }

    [Benchmark(OperationsPerInvoke = COUNT)]
    public Number Quotient()
    {
        var sum = Number.zero;
        foreach (var value in numbers)
            sum += Number.one / value;
        return sum;
    }

    [Benchmark(OperationsPerInvoke = COUNT)]
    public Number SquareRoot()
    {
        var sum = Number.zero;
        foreach (var value in numbers)
            sum += Math.Sqrt(value);
        return sum;
    }

    [Benchmark(OperationsPerInvoke = COUNT)]
    public Number Cosine()
    {
        var sum = Number.zero;
        foreach (var value in numbers)
            sum += Math.Cos(value);
        return sum;
    }

    [Benchmark(OperationsPerInvoke = COUNT)]
    public Vector3 VectorSum()
    {
        var sum = Vector3.zero;
        foreach (var value in vectors)
            sum += value;
        return sum;
    }

    [Benchmark(OperationsPerInvoke = COUNT)]
    public Number VectorLength()
    {
        var sum = Number.zero;
        foreach (var value in vectors)
            sum += value.magnitude;
        return sum;
    }

    [Benchmark(OperationsPerInvoke = COUNT)]
    public long Draw()
    {
        var sum = 0L;
        for (var i = 0; i < COUNT; i++)
            sum += random.Range(0, 100);
        return sum;
    }
}
