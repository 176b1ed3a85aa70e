namespace Courtlark.Client;

public sealed partial class MainPlayer
{
    public string? _accountID;
    public string? _accountName; // account (login) name
    public string? _name; // player's display name
    public uint loginPrivilege, platformVipPrivilege;
    public PlatformPrivilege? PlatformPrivilege; // privilege record received with the base information
    public uint prev_level; // level before the last level change
    public uint _level;
    public uint _exp; // account experience
    public uint _gold;
    public uint _diamondFree;
    public uint _diamondBuy; // bought diamonds (coupons)
    public bool FirstIn = true; // base-info intake has not yet run in this process; the intake clears it
    public bool LoginSetCoupons; // a coupon update arrived before the intake; the intake then takes the coupon balance from LoginCoupons
    public uint LoginCoupons; // coupon balance kept from such an early update
    public Dictionary<string, long> RankDataReqTimesDic = []; // last request time of each ranking list
    public uint _goldCoin;
    public uint _silverCoin;
    public uint _prestige; // street-ball points
    public uint _contribution; // club contribution
    public uint _reputation;
    public uint _eventCoin; // a further coin currency
    public uint _masterCoin; // great medals
    public uint _newCoin1, _newCoin2, _newCoin3, _newCoin4, _newCoin5, _newCoin6, _newCoin7, _newCoin8, _newCoin9, _newCoin10, _newCoin11;
    public uint intimacy_score; // friendship (intimacy) points
    public List<uint> intimacy_openID = []; // intimacy partner list of the intimacy record
    public uint intimacy_currImg; // current intimacy image id
    public uint intimacy_luck; // current intimacy luck value

    public string? AccountName { get => _accountName; set => _accountName = value; }
    public string? Name { get => _name; set => Set(ref _name, value, DataType.NAME); }
    public uint Exp { get => _exp; set => Set(ref _exp, value, DataType.EXP); }
    public uint Gold { get => _gold; set => Set(ref _gold, value, DataType.GOLD); }
    public uint DiamondFree { get => _diamondFree; set => Set(ref _diamondFree, value, DataType.DIAMOND_FREE); }
    public uint DiamondBuy { get => _diamondBuy; set => Set(ref _diamondBuy, value, DataType.COUPONS); }
    public uint GoldCoin { get => _goldCoin; set => Set(ref _goldCoin, value, DataType.EVENT_GOLD); }
    public uint SilverCoin { get => _silverCoin; set => Set(ref _silverCoin, value, DataType.EVENT_SILVER); }
    public uint Prestige { get => _prestige; set => Set(ref _prestige, value, DataType.STREETBALL); }
    public uint Contribution { get => _contribution; set => Set(ref _contribution, value, DataType.CONTRIBUTION); }
    public uint Reputation { get => _reputation; set => Set(ref _reputation, value, DataType.REPUTATION); }
    public uint event_coin { get => _eventCoin; set => Set(ref _eventCoin, value, DataType.EVENT_COIN); }
    public uint MasterCoin { get => _masterCoin; set => Set(ref _masterCoin, value, DataType.GREAT_MEDAL); }
    public uint NewCoin1 { get => _newCoin1; set => Set(ref _newCoin1, value, DataType.COINS1); }
    public uint NewCoin2 { get => _newCoin2; set => Set(ref _newCoin2, value, DataType.COINS2); }
    public uint NewCoin3 { get => _newCoin3; set => Set(ref _newCoin3, value, DataType.COINS3); }
    public uint NewCoin4 { get => _newCoin4; set => Set(ref _newCoin4, value, DataType.COINS4); }
    public uint NewCoin5 { get => _newCoin5; set => Set(ref _newCoin5, value, DataType.COINS5); }
    public uint NewCoin6 { get => _newCoin6; set => Set(ref _newCoin6, value, DataType.COINS6); }
    public uint NewCoin7 { get => _newCoin7; set => Set(ref _newCoin7, value, DataType.COINS7); }
    public uint NewCoin8 { get => _newCoin8; set => Set(ref _newCoin8, value, DataType.COINS8); }
    public uint NewCoin9 { get => _newCoin9; set => Set(ref _newCoin9, value, DataType.COINS9); }
    public uint NewCoin10 { get => _newCoin10; set => Set(ref _newCoin10, value, DataType.COINS10); }
    public uint NewCoin11 { get => _newCoin11; set => Set(ref _newCoin11, value, DataType.COINS11); }
    public uint IntimacyScore { get => intimacy_score; set => Set(ref intimacy_score, value, DataType.INTIMACY_SCORE); }
    public List<uint> Intimacy_openID => intimacy_openID;
    public uint Intimacy_currImg => intimacy_currImg;
    public uint Intimacy_luck => intimacy_luck;
}
