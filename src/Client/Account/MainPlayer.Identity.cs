namespace Courtlark.Client;

public sealed partial class MainPlayer
{
    public string? AccountName { get; set; } // account (login) name
    public string? Name { get; set => Set(ref field, value, DataType.NAME); } // player's display name
    public PlatformPrivilege? PlatformPrivilege; // privilege record received with the base information
    public uint prev_level; // level before the last level change
    public uint Exp { get; set => Set(ref field, value, DataType.EXP); } // account experience
    public uint Gold { get; set => Set(ref field, value, DataType.GOLD); }
    public uint DiamondFree { get; set => Set(ref field, value, DataType.DIAMOND_FREE); }
    public uint DiamondBuy { get; set => Set(ref field, value, DataType.COUPONS); } // bought diamonds (coupons)
    public bool FirstIn = true; // base-info intake has not yet run in this process; the intake clears it
    public bool LoginSetCoupons; // a coupon update arrived before the intake; the intake then takes the coupon balance from LoginCoupons
    public uint LoginCoupons; // coupon balance kept from such an early update
    public Dictionary<string, long> RankDataReqTimesDic = []; // last request time of each ranking list
    public uint GoldCoin { get; set => Set(ref field, value, DataType.EVENT_GOLD); }
    public uint SilverCoin { get; set => Set(ref field, value, DataType.EVENT_SILVER); }
    public uint Prestige { get; set => Set(ref field, value, DataType.STREETBALL); } // street-ball points
    public uint Contribution { get; set => Set(ref field, value, DataType.CONTRIBUTION); } // club contribution
    public uint Reputation { get; set => Set(ref field, value, DataType.REPUTATION); }
    public uint event_coin { get; set => Set(ref field, value, DataType.EVENT_COIN); } // a further coin currency
    public uint MasterCoin { get; set => Set(ref field, value, DataType.GREAT_MEDAL); } // great medals
    public uint NewCoin1 { get; set => Set(ref field, value, DataType.COINS1); }
    public uint NewCoin2 { get; set => Set(ref field, value, DataType.COINS2); }
    public uint NewCoin3 { get; set => Set(ref field, value, DataType.COINS3); }
    public uint NewCoin4 { get; set => Set(ref field, value, DataType.COINS4); }
    public uint NewCoin5 { get; set => Set(ref field, value, DataType.COINS5); }
    public uint NewCoin6 { get; set => Set(ref field, value, DataType.COINS6); }
    public uint NewCoin7 { get; set => Set(ref field, value, DataType.COINS7); }
    public uint NewCoin8 { get; set => Set(ref field, value, DataType.COINS8); }
    public uint NewCoin9 { get; set => Set(ref field, value, DataType.COINS9); }
    public uint NewCoin10 { get; set => Set(ref field, value, DataType.COINS10); }
    public uint NewCoin11 { get; set => Set(ref field, value, DataType.COINS11); }
    public uint intimacy_score; // friendship (intimacy) points
    public List<uint> intimacy_openID = []; // intimacy partner list of the intimacy record
    public uint intimacy_currImg; // current intimacy image id
    public uint intimacy_luck; // current intimacy luck value

    public uint IntimacyScore { get => intimacy_score; set => Set(ref intimacy_score, value, DataType.INTIMACY_SCORE); }
    public List<uint> Intimacy_openID => intimacy_openID;
    public uint Intimacy_currImg => intimacy_currImg;
    public uint Intimacy_luck => intimacy_luck;
}
