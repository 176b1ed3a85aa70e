/*
 * Keeps the goods of the account, its outfits and the limits of the stores in step with the
 * platform server. RegisterGoods binds message ids to handlers, which write what arrives into the
 * shared Account. UpdateGoodsHandle has the longest path: it hands the entries one by one to Take,
 * which adds, updates or deletes goods, logs the gain or loss and has new outfits marked with red
 * dots. Answers to a purchase, a store refresh or an award request change the account only when
 * their result is 0. Flash sale data is stored first and then announced to the scripts.
 */
namespace Courtlark.Client;

/// <summary>Messages of the platform server: things that the account gets and loses, and what the stores still sell it.</summary>
public sealed partial class PlatMsgHandler
{
    /// <summary>What the scripts call the outfits of an exclusive suit, and those that cover all.</summary>
    const int EXCLUSIVE_MARK = 9, WHOLE_MARK = 6, EXTRA_MARK = 7;

    /// <summary>
    /// Handlers registered with a type argument receive the decoded message; the last two receive
    /// the Pack itself and read nothing from it.
    /// </summary>
    void RegisterGoods()
    {
        RegisterHandler<UpdateGoods>(MsgID.UpdateGoodsID, UpdateGoodsHandle);
        RegisterHandler<BuyStoreGoodsResp>(MsgID.BuyStoreGoodsRespID, BuyStoreGoodsRespHandler);
        RegisterHandler<RefreshStoreGoodsResp>(MsgID.RefreshStoreGoodsRespID, RefreshStoreGoodsRespHandler);
        RegisterHandler<UpdateBottomBoxInfo>(MsgID.UpdateBottomBoxInfoID, UpdateBottomBoxInfos);
        RegisterHandler<UpdateFlashSaleStoreInfo>(MsgID.UpdateFlashSaleStoreInfoID, OnUpdateFlashSaleStoreInfo);
        RegisterHandler<UpdateFashionCollectionInfos>(MsgID.UpdateFashionCollectionInfosID, UpdateFashionCollectionInfo);
        RegisterHandler<UpdateFashionCombinationFashionInfo>(MsgID.UpdateFashionCombinationFashionInfoID, UpdateFashionCombinationInfo);
        RegisterHandler<GetFashionCollectionAwardsResp>(MsgID.GetFashionCollectionAwardsRespID, UpdateFashionCollectionAward);
        RegisterHandler<MessageSwitchSkinBallResp>(MsgID.MessageSwitchSkinBallRespID, OnUpdateSkinFXBallResp);

        // The goods themselves come with a message of their own.
        RegisterHandler(MsgID.DecomposeGoodsRespID, DecomposeGoodsRespHandler);
        RegisterHandler(MsgID.FashionOperationRespID, FashionOperationRespHandler);
    }

    static void UpdateGoodsHandle(UpdateGoods message)
    {
        Log.Info("---------------------UpdateGoodsHandle");
        var hasGift = false;
        foreach (var update in message.goods_list)
        {
            // A failing entry must not lose the entries after it.
            Guarded.Run(() =>
            {
                // The |= operator calls Take even when a gift was already found. A
                // short-circuiting || with hasGift on its left would leave the entries after the
                // first gift untaken.
                if (Expected(update.data) is { } data)
                    hasGift |= Take(update.type, data);
            });
        }
        if (!hasGift)
            return;
        // Raised after the loop, so several gifts in one message lead to one flag and one mark.
        LuaScriptMgr.Instance?.SetGlobal("NeedGetGift", true);
        MarkNew("Package");
    }

    /// <summary>True for a gift that waits to be opened.</summary>
    static bool Take(GoodsUpdateType type, GoodsProto data)
    {
        var hasGift = false;
        // Looked up before the switch changes the account; null if it does not hold this uuid in
        // the category.
        var held = Account.GetGoods(data.category, data.uuid);
        switch (type)
        {
            case GoodsUpdateType.GUT_NEW:
                var goods = new Goods(data);
                Account.AddGoods(goods);
                ReportGain(goods, goods.GetNum());
                if (data.category == GoodsCategory.GC_FASHION)
                    MarkOutfit(goods);
                // Set for new goods only: a gift whose count merely grows arrives as an update and
                // does not raise the flag.
                hasGift = data.category == GoodsCategory.GC_CONSUME && goods.GetSubCategory() == GoodsSubCategory.GSC_2;
                break;
            case GoodsUpdateType.GUT_UPDATE:
                // Has to be read before Init, which fills the same object with the new data. From
                // 5 to 8 a gain of 3 is reported, from 8 to 5 a loss of 3, and an equal count
                // reports nothing.
                var before = held?.GetNum() ?? 0;
                (held ??= new()).Init(data);
                if (held.GetNum() > before)
                    ReportGain(held, held.GetNum() - before);
                else if (held.GetNum() < before)
                    ReportLoss(held, before - held.GetNum());
                break;
            case GoodsUpdateType.GUT_DELETE when held != null:
                // The loss is the count held so far, not one from the message. A deletion of goods
                // that are not held matches no case and changes nothing.
                ReportLoss(held, held.GetNum());
                Account.DelGoods(data.category, data.uuid);
                break;
        }
        // The "or" belongs to the pattern, so the category is tested for new and updated goods
        // alike.
        if (type is GoodsUpdateType.GUT_NEW or GoodsUpdateType.GUT_UPDATE && data.category == GoodsCategory.BALLSKIN)
            SkinFXBallSaveData.AddNewSkinBallId(data.id);
        return hasGift;
    }

    static void ReportGain(Goods goods, uint count) => Account.SendGoodsLog("1", $"{goods.GetID()}", goods.GetName(), (int)count, "add");
    static void ReportLoss(Goods goods, uint count) => Account.SendGoodsLog("0", $"{goods.GetID()}", goods.GetName(), (int)count, "delete");

    /// <summary>A red dot on every part of the wardrobe that has something new.</summary>
    static void MarkOutfit(Goods outfit)
    {
        // An exclusive suit gets its own mark alone; its single parts are not looked at.
        if (GameSystem.Instance.fashionExclusiveConfig.GetFashionExclusiveCfg(outfit.GetID()) != null)
        {
            Mark(EXCLUSIVE_MARK);
            return;
        }
        foreach (var part in outfit.GetFashionSubCategory())
        {
            // Parts 6 to 8 share place 7, part 0 becomes place 6, and the others keep their
            // number: parts 2 and 8 mark places 2 and 7. Part 0 covers all, so the parts after it
            // are skipped.
            Mark(part is >= 6 and <= 8 ? EXTRA_MARK : part == 0 ? WHOLE_MARK : (int)part);
            if (part == 0)
                return;
        }
    }

    /// <summary>
    /// The scripts get the place as a number, the account as a bit: place 7 is 128, place 9 is 512.
    /// A place has to stay below 32, because the shift uses only the lowest five bits of its count.
    /// </summary>
    static void Mark(int place)
    {
        TellRedDots("UpdateRedDotHandler.OperateFashionTip", "Add", place);
        Account.AddRedDot(1u << place);
    }

    static void BuyStoreGoodsRespHandler(BuyStoreGoodsResp answer)
    {
        if (answer.result != 0)
            return;
        // The store decides which limit is replaced. Corps limits come in a field of their own,
        // the two event stores share one limit, and a store not listed here changes nothing.
        switch (answer.store_id)
        {
            case StoreType.ST_BLACK:
                Account.BlackInfoLimit = answer.limit;
                break;
            case StoreType.ST_OUTLETS:
                Account.SaleLimit = answer.limit;
                break;
            case StoreType.ST_CORPS:
                Account.CorpsSaleLimit = answer.corps_limit;
                break;
            case StoreType.ST_ACTIVITY:
                Account.ActivityStoreLimit = answer.limit;
                break;
            case StoreType.ST_EVENT_GLOD or StoreType.ST_EVENT_SILVER:
                Account.ConvertLimit = answer.limit;
                break;
            case StoreType.ST_DEADLINE:
                Account.DeadlineStoreInfo = answer.limit;
                break;
        }
    }

    static void RefreshStoreGoodsRespHandler(RefreshStoreGoodsResp answer)
    {
        if (answer.result != 0)
        {
            // The name of the error serves as the key of its text.
            CommonFunction.ShowTip(CommonFunction.GetConstString($"{(ErrorID)answer.result}"), UIManager.Instance?.GetActiveForm()?.Object);
            return;
        }
        var store = answer.store_id switch
        {
            StoreType.ST_OUTLETS => Account.SaleInfo,
            StoreType.ST_BLACK => Account.BlackInfo,
            _ => null,
        };
        // Only these two stores keep goods that can be refreshed here; for another store, or
        // before its info has arrived, nothing happens.
        store?.goods_list.Refill(answer.goods_list);
    }

    static void UpdateBottomBoxInfos(UpdateBottomBoxInfo message)
    {
        if (Expected(message.info) is { } box)
            (Account.BottomBoxInfo ??= []).ReplaceOrAdd(box, held => held.goods_id == box.goods_id);
    }

    /// <summary>Scripts ask before they show the store.</summary>
    public static void GetFlashSaleStoreInfo() =>
        GameSystem.Instance.mNetworkManager?.m_platConn?.SendPack(0, new GetFlashSaleStoreInfoReq(), MsgID.GetFlashSaleStoreInfoReqID);

    static void OnUpdateFlashSaleStoreInfo(UpdateFlashSaleStoreInfo message)
    {
        (Account.TimeLimitInfo, Account.TimeLimitLimit) = (message.info, message.limits);
        // The table is passed to its own function as the first argument, which Lua methods expect
        // as self, and is released on return. Without scripts, the data is still stored above.
        using var shop = LuaScriptMgr.Instance?.GetLuaTable("Shop");
        Expected(shop?["UpdateFlashSaleStoreInfo"] as LuaFunction)?.Call(shop);
    }

    static void UpdateFashionCombinationInfo(UpdateFashionCombinationFashionInfo message)
    {
        if (Account.fashionCollectionInfo.Find(collection => collection.id == message.collection_id) is not { } collection)
            return;
        // The count is taken even if the message brings no outfit. A collection that is not in the
        // account's list has already ended the method.
        collection.owned_count = message.owned_count;
        if (Expected(message.info) is { } outfit)
            collection.infos.Find(combination => combination.id == message.combination_id)?.infos.Replace(outfit, held => held.id == outfit.id);
    }

    static void UpdateFashionCollectionAward(GetFashionCollectionAwardsResp answer)
    {
        if (answer.result == 0)
            Account.fashionCollectionsAwardsInfo = answer.info;
    }

    static void OnUpdateSkinFXBallResp(MessageSwitchSkinBallResp message)
    {
        Account.skinBallId = message.id;
        Log.Info($"当前百变篮球id更改为：{Account.skinBallId}");
    }

    /// <summary>
    /// Replaces the whole list, in which UpdateFashionCombinationInfo then looks up its collection.
    /// </summary>
    static void UpdateFashionCollectionInfo(UpdateFashionCollectionInfos message) => Account.fashionCollectionInfo = message.infos;

    static void DecomposeGoodsRespHandler(Pack pack) => Log.Info("-----DecomposeGoodsResp");

    static void FashionOperationRespHandler(Pack pack) { }
}
