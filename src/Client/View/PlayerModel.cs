namespace Courtlark.Client;

public sealed partial class PlayerModel(Player player, ModelShowItem? msi) : SparkEffect.ISparkTarget
{
    public SceneObject? gameObject;
    public readonly Player player = player;
    public ClipPlayer? animation;
    public string layerName = "Player";
    public bool hideFashion;
    public bool AutoDressUp = true;
    public SceneObject? root, ball, catchBall, head, pelvis, hand;
    public SparkEffect? m_SparkEffect;
    public readonly ModelShowItem? modelsi = msi;

    public void Init(RoleShape shape, bool isFashion) { }
    public void OnLoadPlayerBody(SceneObject? resPlayer) { }
    public void Show(bool bShow) { }
    public void RestoreMaterial() { }
    public void SetSparkMaterial(Material mat) { }
    public void SetMainColor(Color color, bool bOrig) { }
    public void EnableGrey(bool enable) { }
    public void ChangeRQ(int rp) { }
    public SceneObject? GetBone(string name) => null;
    public static string GetComplexionStr(uint bodyInfoComplexion) => "";
    public Clip[]? LoadAniamtions(BodyType bodyType, string path, List<string> animations) => null;
    public bool CreateAnimation(string? animationPath, List<string>? animations) => false;
    public bool CreateAnimation(string[]? specifiedAnims) => false;
    public void RemoveAnimation(string[] clipNames) { }
    public void ChangeDress(uint fashionID, uint partID) { }
    public void DressOnFashion(uint fashionId) { }
    public void DressDownFashion(uint fashionId) { }
    public void UndressAll() { }
}
