/*
 * Reads the place and size of the court from an XML file and keeps them with the fixed measures of
 * ball, rim and board.
 */
using System.Xml.Linq;

namespace Courtlark.Content.Shots;

/// <summary>The court of the match, as far as the ball meets it. Metres.</summary>
sealed record Court(Vec Basket, Vec HalfSize, double Start)
{
    public const double BallRadius = 0.123;
    public const double RimRadius = 0.236;
    public const double RimHeight = 3.1;
    public const double BoardDistance = 0.3;
    public const double BoardHalfWidth = 0.95;
    public const double BoardBottom = 2.95;
    public const double BoardTop = 4.12;

    public Vec Rim => Basket + new Vec(0, RimHeight, 0);

    public double BaseLine => Start + HalfSize.Z;

    public static Court Read(string file)
    {
        var root = XElement.Load(file);
        // HalfSize is flat in the file: its y is the depth and becomes Z here.
        return new(Vector("Basket"), new(Value("HalfSize", "x"), 0, Value("HalfSize", "y")), Value("Center", "z"));

        Vec Vector(string name) => new(Value(name, "x"), Value(name, "y"), Value(name, "z"));
        // A missing element and a missing attribute both come through as null and end in this
        // exception.
        double Value(string name, string axis) => (double?)root.Element(name)?.Attribute(axis) ?? throw new InvalidDataException($"{file}: {name} has no {axis}.");
    }
}
