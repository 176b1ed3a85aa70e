namespace Courtlark.Client;

/// <summary>How the widgets of the outfit shop show the parts of an offer.</summary>
static class OutfitOffer
{
    const uint DIAMONDS = 1, GOLD = 2;

    /// <summary>0 days is for good.</summary>
    public static string DurationText(uint days, string foreverKey = "UI_FASHION_FOREVER", string daysKey = "UI_FASHION_LEFT_DAY") =>
        days == 0 ? CommonFunction.GetConstString(foreverKey) : string.Format(CommonFunction.GetConstString(daysKey), days);

    public static void ShowIcon(FashionShopConfigItem offer, Sprite icon)
    {
        icon.Atlas = ResourceLoadManager.Instance.GetAtlas(offer.getAtlas());
        icon.Image = offer.getSpriteName() ?? "";
        icon.NaturalSize();
    }

    public static void ShowPrice(FashionShopConfigItem offer, int index, Label amount, Sprite currency)
    {
        amount.Text = $"{offer.getActuallyCost(index, out var costType)}";
        currency.Image = costType switch { GOLD => "com_property_gold2", DIAMONDS => "com_property_diamond2", _ => currency.Image };
    }

    public static T Create<T>(string path, SceneObject parent) where T : Component =>
        CommonFunction.InstantiateObject(ResourceLoadManager.Instance.LoadPrefab(path, ResourceTag.etPlayerBody), parent)?.Get<T>()
        ?? throw new InvalidOperationException($"{path} is missing, or has no {typeof(T).Name}.");
}
