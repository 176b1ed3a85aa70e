namespace Courtlark.Client;

/// <summary>The outfits that a fitting room of the shop offers, in the shop's order.</summary>
public sealed class QBItemMgr
{
    public readonly List<QBItem> _QBItems = [];

    public void init()
    {
        _QBItems.Clear();
        foreach (var offer in GameSystem.Instance.FashionShopConfig.configsSort)
        {
            var item = new QBItem();
            item.init(offer);
            _QBItems.Add(item);
        }
    }

    public QBItem? getQBItemByFashionID(uint fashionId) =>
        _QBItems.Find(item => item._fashionID == fashionId).OrError($"cannnot find in QBItemMgr for fashionId={fashionId}");

    public void setAllNotTry() => _QBItems.ForEach(item => item._isTry = false);
}
