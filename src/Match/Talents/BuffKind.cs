using System.Collections.Frozen;
using System.Reflection;
using BName = Courtlark.Match.SkillBuff.BName;
using BState = Courtlark.Match.SkillBuff.BState;

namespace Courtlark.Match;

/// <summary>What a buff class declares about itself, and how one is built. Read from the attributes once, at first use.</summary>
sealed class BuffKind
{
    static readonly FrozenDictionary<System.Type, BuffKind> byClass = typeof(SkillBuff).Assembly.GetTypes()
        .Where(type => type.GetCustomAttribute<KindAttribute>() != null)
        .ToFrozenDictionary(type => type, type => new BuffKind(type));

    static readonly BuffKind?[] byName = ByName();

    readonly ConstructorInvoker? constructor;

    BuffKind(System.Type type)
    {
        var declared = type.GetCustomAttribute<KindAttribute>()!;
        Name = declared.Name;
        Starts = declared.Starts;
        Type = declared.Type;
        Resets = declared.Resets;
        Greeting = declared.Greeting;
        Gift = type.GetCustomAttribute<GivesAttribute>();
        IsFeedback = type.IsSubclassOf(typeof(FeedBackTalentBuff));
        SharedParameters = [.. type
            .GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.FlattenHierarchy)
            .Where(field => field.FieldType == typeof(SharedParameter))
            .Select(field => (SharedParameter)field.GetValue(null)!)];
        if (type.GetConstructor([typeof(Player), typeof(uint), typeof(Number)]) is { } found)
            constructor = ConstructorInvoker.Create(found);
    }

    /// <summary>The kind's index in an array of <see cref="COUNT"/> kinds, -1 for an unknown one. The kinds' numbers lie in four short ranges.</summary>
    public static int Place(BName name) => (int)name switch
    {
        >= 0 and < 6 => (int)name,
        1019 => 6,
        >= 2000 and < 2217 => (int)name - 2000 + 7,
        >= 10000 and < 10047 => (int)name - 10000 + 224,
        _ => -1,
    };

    public const int COUNT = 271;

    public BName Name { get; }
    public BState? Starts { get; }
    public SkillBuff.Type Type { get; }
    public bool Resets { get; }
    public string? Greeting { get; }
    public GivesAttribute? Gift { get; }
    public SharedParameter[] SharedParameters { get; }
    public bool IsFeedback { get; }

    /// <summary>Built by whoever starts it, not from a player's list of talents.</summary>
    public bool IsMadeInPlay => Name is BName.AlleyoopPass or BName.AlleyoopRequire or BName.SuperStar
        or BName.AddBallOwnerSpeedAfterCrossOver or BName.AddSpeedAfterCatchBall or BName.BoxoutAddHedgingDist;

    public static BuffKind Of(System.Type type) => byClass[type];

    public static BuffKind? Find(BName name) => Place(name) is >= 0 and var place ? byName[place] : null;

    public SkillBuff Build(Player player, uint talentId, Number factor) =>
        (SkillBuff)constructor!.Invoke(player, talentId, factor)!;

    static BuffKind?[] ByName()
    {
        var kinds = new BuffKind?[COUNT];
        foreach (var kind in byClass.Values)
            kinds[Place(kind.Name)] = kind;
        return kinds;
    }
}
