/*
 * Turns the text of a template setting into an object of the wanted type. The public Read unwraps
 * nullable types and hands over to the private Read, which tries the types in a fixed order and
 * calls itself for the items of arrays and lists. Links are looked up below Top and assets through
 * Index. Helpers throw only the end of a sentence, such as "a number", and the public Read puts
 * the name and the text of the setting before it.
 */
using System.Collections;
using System.Globalization;
using System.Numerics;

namespace Courtlark.Engine;

/// <summary>Values as templates write them. Links begin at the topmost object, assets are looked for beside the template first.</summary>
readonly record struct Values(SceneObject Top, ContentIndex Index)
{
    public T Read<T>(Setting setting) => (T)Read(typeof(T), setting)!;

    /// <summary>A FormatException tells what would be right.</summary>
    public object? Read(Type type, Setting setting)
    {
        try
        {
            return Read(Nullable.GetUnderlyingType(type) ?? type, setting.Text);
        }
        catch (Exception error) when (error is FormatException or OverflowException or ArgumentException)
        {
            // Completes the sentence once, also for a bad item deep in a list: "Speed is 'fast',
            // but should be a number". New errors in the helpers have to fit after "should be".
            throw new FormatException($"{setting.Name} is '{setting.Text}', but should be {error.Message}");
        }
    }

    /// <summary>
    /// The order of the tests matters: bool is itself primitive and must come before ReadNumber,
    /// which doesn't know "yes", and strings, arrays and lists must come before the test for empty
    /// text.
    /// </summary>
    object? Read(Type type, string text)
    {
        if (type == typeof(string))
            return text;
        if (type == typeof(bool))
            return text.ToLowerInvariant() switch
            {
                "yes" or "true" or "1" => true,
                "no" or "false" or "0" => false,
                _ => throw new FormatException("yes or no"),
            };
        // Enum.TryParse also takes numbers that no member has, such as "7", so a leading digit is
        // refused. Empty text gives FirstOrDefault a null character and then fails in TryParse.
        if (type.IsEnum)
            return !char.IsAsciiDigit(text.FirstOrDefault()) && Enum.TryParse(type, text, ignoreCase: true, out var value)
                ? value : throw new FormatException($"one of {string.Join(", ", Enum.GetNames(type))}");
        if (type.IsPrimitive)
            return ReadNumber(type, text);
        if (type == typeof(Color))
            return Color.Parse(text);
        // "is var n" always matches and only names the array within the expression, so the null is
        // never returned. The same goes for the three below.
        if (type == typeof(Vector2))
            return Numbers(text, 2) is var n ? new Vector2(n[0], n[1]) : null;
        if (type == typeof(Vector3))
            return Numbers(text, 3) is var n ? new Vector3(n[0], n[1], n[2]) : null;
        if (type == typeof(Vector4))
            return Numbers(text, 4) is var n ? new Vector4(n[0], n[1], n[2], n[3]) : null;
        if (type == typeof(Rect))
            return Numbers(text, 4) is var n ? new Rect(n[0], n[1], n[2], n[3]) : null;
        if (type == typeof(Edge))
            return ReadEdge(text);
        if (type == typeof(Curve))
            return ReadCurve(text);
        if (type.IsSZArray)
            return ReadItems(type.GetElementType()!, text);
        // ReadItems returns Array, not object[], so it reaches the constructor of the list as one
        // argument instead of being spread over several.
        if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>))
            return Activator.CreateInstance(type, ReadItems(type.GetGenericArguments()[0], text));
        // Empty text unsets a link or an asset. It also has to be ruled out before text[0] is read
        // below.
        if (text.Length == 0)
            return null;
        // && binds before ||: a SceneObject is a link only with '@' and otherwise the path of an
        // asset, while a component can only be a link.
        if (type == typeof(SceneObject) && text[0] == '@' || type.IsAssignableTo(typeof(Component)))
            return ReadLink(type, text);
        if (type.IsAssignableTo(typeof(EngineObject)))
            return Assets.Load(type, text, Index) ?? throw new FormatException($"the path of a {type.Name}{Hint.Nearest(text, Assets.Content.Paths)}");
        throw new FormatException($"left out: a template cannot write a {type.Name}");
    }

    static object ReadNumber(Type type, string text)
    {
        try
        {
            // The invariant culture keeps "1.5" the same number whatever the language of the
            // player's system.
            return Convert.ChangeType(text, type, CultureInfo.InvariantCulture);
        }
        catch (Exception error) when (error is FormatException or OverflowException)
        {
            throw new FormatException(type == typeof(float) || type == typeof(double) ? "a number" : "a whole number");
        }
    }

    /// <summary>Numbers with commas between. One counts for all; otherwise those left out at the end are 0.</summary>
    static float[] Numbers(string text, int most)
    {
        var numbers = new float[most];
        var parts = text.Split(',');
        if (parts.Length > most)
            throw new FormatException($"at most {most} numbers with commas between");
        for (var i = 0; i < parts.Length; i++)
            if (!float.TryParse(parts[i], CultureInfo.InvariantCulture, out numbers[i]))
                throw new FormatException($"up to {most} numbers with commas between");
        // With most = 3, "2" becomes 2,2,2 but "1,2" becomes 1,2,0.
        if (parts.Length == 1)
            numbers.AsSpan().Fill(numbers[0]);
        return numbers;
    }

    /// <summary>"@Window,1,-12": what to follow, which part of it, and how far from there.</summary>
    Edge ReadEdge(string text)
    {
        if (text.Length == 0)
            return default;
        var comma = text.IndexOf(',');
        var numbers = comma < 0 ? new float[2] : Numbers(text[(comma + 1)..] + (text.IndexOf(',', comma + 1) < 0 ? ",0" : ""), 2);
        return new((SceneObject)ReadLink(typeof(SceneObject), comma < 0 ? text : text[..comma]), numbers[0], numbers[1]);
    }

    /// <summary>"0:0,0.3:1": times and values.</summary>
    static Curve ReadCurve(string text)
    {
        var curve = new Curve();
        foreach (var key in text.Split(','))
        {
            // One bad key refuses the whole curve. So does empty text, which splits into one key
            // without a colon.
            if (key.Split(':') is not [var time, var value] || !float.TryParse(time, CultureInfo.InvariantCulture, out var at)
                || !float.TryParse(value, CultureInfo.InvariantCulture, out var height))
                throw new FormatException("time:value, time:value and so on");
            curve.Add(at, height, 0, 0);
        }
        return curve;
    }

    /// <summary>Items stand between commas, those that hold commas themselves between semicolons.</summary>
    Array ReadItems(Type type, string text)
    {
        // Vector3 items are written "1,2,3;4,5,6", whole numbers "1,2,3". Color is a value type
        // too, but its items are split at commas.
        var holdsCommas = type.IsValueType && !type.IsPrimitive && !type.IsEnum && type != typeof(Color);
        var texts = text.Length == 0 ? [] : text.Split(holdsCommas ? ';' : ',');
        var items = Array.CreateInstance(type, texts.Length);
        for (var i = 0; i < texts.Length; i++)
            ((IList)items)[i] = Read(type, texts[i].Trim());
        return items;
    }

    /// <summary>
    /// Looks the object up at once, so it must already stand below Top; TemplateReader sets
    /// components only after it has placed every line. For a component type, the first component
    /// that is of that type or derived from it is taken.
    /// </summary>
    EngineObject ReadLink(Type type, string text)
    {
        if (text[0] != '@')
            throw new FormatException($"a link such as @{Top.Children.FirstOrDefault()?.Name}");
        var path = text[1..];
        var found = Top.Find(path) ?? throw new FormatException($"a link to an object of this template; there is no '{path}'");
        return type == typeof(SceneObject) ? found : found.Components.FirstOrDefault(type.IsInstanceOfType)
            ?? throw new FormatException($"a link to a {type.Name}; '{path}' has none");
    }
}
