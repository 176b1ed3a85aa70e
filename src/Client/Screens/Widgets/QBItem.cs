namespace Courtlark.Client;

/// <summary>An outfit in a fitting room of the shop, and whether the player is trying it on.</summary>
public sealed class QBItem
{
    public uint _gender;
    public bool _isDressOn;
    public bool _isTry;

    /// <summary>In spite of its name: true while the account's copy has time left.</summary>
    public bool _isExpired;
    public uint _fashionID;

    public void init(FashionShopConfigItem offer) =>
        (_gender, _isDressOn, _isExpired, _fashionID, _isTry) = (offer.getGender(), offer.isDressOn(), offer.isInDate(), offer._fashionID, false);
}
