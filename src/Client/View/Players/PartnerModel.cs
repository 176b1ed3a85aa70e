namespace Courtlark.Client;

/// <summary>The pet that comes with a player.</summary>
public sealed class PartnerModel(Player player, ModelShowItem? msi)
{
    public readonly Player player = player;
    public readonly ModelShowItem? modelsi = msi;

    public SceneObject? gameObject { get; private set; }
    public uint PartnerModelID { get; private set; }

    public void Init(uint modelId, uint level) => PartnerModelID = modelId;
    public void ShowPartnerAniamtor(PartnerActionCondition condition) { }
    public void UpdatePartnerEffect() { }
}
