namespace Courtlark.Engine;

/// <summary>Templates may set this field or property, and copies take it over.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class SettingAttribute : Attribute
{
    /// <summary>A number made of layers: templates write their names, "all", or "all,-GUI" for all but one.</summary>
    public bool Layers { get; init; }
}
