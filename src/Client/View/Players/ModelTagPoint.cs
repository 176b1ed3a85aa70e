namespace Courtlark.Client;

/// <summary>A named point of a player's model; without a name of its own it takes that of its bone.</summary>
public sealed class ModelTagPoint : Component
{
    const string BONE_PREFIX = "Bip01 ";

    [Setting] public string sName = "";

    protected override void OnCreated()
    {
        if (sName == "" && Name.StartsWith(BONE_PREFIX, StringComparison.Ordinal))
            sName = Name[BONE_PREFIX.Length..];
    }
}
