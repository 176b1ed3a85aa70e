namespace Courtlark.Client;

public sealed partial class MainPlayer
{
    /// <summary>What screens need before the tables are read.</summary>
    public void SetPreBaseInfo(PlayerInfo info)
    {
        TakeOverId(info);
        AccountName = info.acc_name;
        Name = info.name;
        Level = info.level;
    }

    /// <summary>Takes the whole account in. Nobody is told of changes until it is complete.</summary>
    public void SetBaseInfo(PlayerInfo info)
    {
        Uninitialize();
        TakeOverId(info);
        FirstIn = false;
        Exp = info.exp;
        Gold = info.gold;
        DiamondFree = info.diamond_free;
        DiamondBuy = LoginSetCoupons ? LoginCoupons : info.coupons;
        LoginSetCoupons = false;
        badgeSystemInfo.books = info.badge_info?.badge_book;
        foreach (var role in info.extra_info!.roles)
        {
            role.acc_id = AccountID!;
            role.skill_slot_info.Sort((a, b) => a.id.CompareTo(b.id));
            RoleList.Add(new(role));
        }
        CaptainID = info.captain;
        foreach (var proto in info.extra_info.goods.SelectMany(list => list.item))
        {
            var goods = new Goods();
            goods.Init(proto);
            AddOwned(goods);
        }
        _isInitialized = true;
    }

    void TakeOverId(PlayerInfo info)
    {
        if (AccountID == info.acc_id_str)
            return;
        Log.Info($"Error -- SetBaseInfo error occurs: {AccountID} -- {info.acc_id}");
        AccountID = info.acc_id_str;
    }

    void AddOwned(Goods goods)
    {
        var category = goods.GetCategory();
        if (category is GoodsCategory.GC_FAVORITE or GoodsCategory.GC_CONSUME or GoodsCategory.GC_EQUIPMENT or GoodsCategory.GC_BADGE
            or GoodsCategory.GC_DISCOUNT)
        {
            AllGoodsList[goods.GetUUID()] = goods;
            OnAllGoodsListChanged();
        }
        GoodsOf(category)?[goods.GetUUID()] = goods;
    }

    /// <summary>None for what is only counted, not owned.</summary>
    Dictionary<string, Goods>? GoodsOf(GoodsCategory category) => category switch
    {
        GoodsCategory.GC_SKILL => SkillGoodsList,
        GoodsCategory.GC_FAVORITE => FavoriteGoodsList,
        GoodsCategory.GC_CONSUME => ConsumeGoodsList,
        GoodsCategory.GC_EQUIPMENT => EquipmentGoodsList,
        GoodsCategory.GC_FASHION => FashionGoodsList,
        GoodsCategory.GC_EXERCISE => TrainingList,
        GoodsCategory.GC_MATERIAL => MaterialList,
        GoodsCategory.GC_ROLE => RoleGoodsList,
        GoodsCategory.GC_BADGE => BadgeGoodsList,
        GoodsCategory.GC_ICONFRAME => IconFrameGoodsList,
        GoodsCategory.GC_GOAL_SHOW => GoalShowGoodsList,
        GoodsCategory.GC_TROPHY => IconChallengeGoodsList,
        GoodsCategory.GC_DISCOUNT => DiscountTicketList,
        GoodsCategory.GC_AUDIO_FRAME => IconDecorateGoodsList,
        GoodsCategory.GC_AUDIO => AudioGoodsList,
        GoodsCategory.GC_BASKETBALL => BallGoodsList,
        GoodsCategory.GC_HEADICON => HeadIconGoodsList,
        GoodsCategory.BALLSKIN => SKinFXBallGoodsList,
        _ => null,
    };
}
