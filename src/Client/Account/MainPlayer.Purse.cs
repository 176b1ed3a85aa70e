namespace Courtlark.Client;

/// <summary>The signed-in account: its currencies and its stamina.</summary>
public sealed partial class MainPlayer
{
    public uint _gold;
    public uint _diamondFree;
    public uint _diamondBuy; // called coupons nearly everywhere else
    public bool LoginSetCoupons; // the platform spoke of coupons before the account was taken in: LoginCoupons counts
    public uint LoginCoupons;
    public uint GoldBuyTimes;
    public uint diamond_lucky;
    public uint coupons_lucky;

    public uint _goldCoin;
    public uint _silverCoin;
    public uint _prestige; // for street games
    public uint _contribution; // to the club
    public uint _reputation;
    public uint _eventCoin;
    public uint _masterCoin;
    public uint _medal;
    public uint violet_gold;

    public uint _newCoin1, _newCoin2, _newCoin3, _newCoin4, _newCoin5, _newCoin6, _newCoin7, _newCoin8, _newCoin9, _newCoin10, _newCoin11;

    public readonly TBindableProperty<uint> m_TopCoin = new(); // medals of the top event

    public uint _hp; // stamina
    public uint _prev_hp;
    public DateTime HpRestoreTime;
    public uint HpBuyTimes; // today, as GoldBuyTimes
    public uint MoonHp; // the gifts of stamina at noon, in the evening and late: taken or not
    public uint EvenHp;
    public uint ThirdHp;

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
    public uint medal { get => _medal; set => Set(ref _medal, value, DataType.MEDAL); }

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

    public TBindableProperty<uint> TopCoin => m_TopCoin;

    public uint prev_hp { get => _prev_hp; set => _prev_hp = value; }

    public uint Hp
    {
        get => _hp;
        set
        {
            prev_hp = _hp;
            Set(ref _hp, value, DataType.HP);
            ThirdPartManager.SetHpPush();
        }
    }

    void TakePurse(PlayerInfo info, ExtraInfo extra, ExtraSimpleInfo simple)
    {
        Gold = info.gold;
        DiamondFree = info.diamond_free;
        DiamondBuy = LoginSetCoupons ? LoginCoupons : info.coupons;
        LoginSetCoupons = false;
        GoldBuyTimes = extra.gold_buy_times;
        (diamond_lucky, coupons_lucky) = (info.diamond_lucky, info.coupons_lucky);
        GoldCoin = info.honor;
        SilverCoin = info.honor2;
        Prestige = info.prestige;
        Contribution = info.contribution;
        Reputation = info.reputation;
        MasterCoin = simple.great_medal;
        medal = info.medal;
        (NewCoin1, NewCoin2, NewCoin3, NewCoin4) = (simple.coin1, simple.coin2, simple.coin3, simple.coin4);
        (NewCoin5, NewCoin6, NewCoin7, NewCoin8) = (simple.coin5, simple.coin6, simple.coin7, simple.coin8);
        (NewCoin9, NewCoin10, NewCoin11) = (simple.coin9, simple.coin10, simple.coin11);
        Hp = info.hp;
        HpBuyTimes = extra.hp_buy_times;
        (MoonHp, EvenHp, ThirdHp) = (extra.noon_hp, extra.even_hp, extra.three_times_hp);
    }
}
