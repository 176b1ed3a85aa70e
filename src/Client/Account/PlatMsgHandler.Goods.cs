/*
 * Applies what the server reports about goods, store limits, flash sales and fashion collections
 * to the shared Account. RegisterGoods ties message ids to the handlers, and a handler unpacks its
 * message, writes the result into Account and, where a script shows it, calls into Lua afterwards.
 * Goods take the longest path: UpdateGoodsHandle passes list entries to Take, and a new outfit
 * goes on to MarkOutfit and Mark for its red dots. Store answers change the limits or the shelves,
 * and a refused one leaves them as they were.
 */
namespace Courtlark.Client;

/// <summary>Things that the account gets and loses, and what the stores still sell it.</summary>
public sealed partial class PlatMsgHandler
{
    /// <summary>What the scripts call the outfits of an exclusive suit, and those that cover all.</summary>
    const int EXCLUSIVE_MARK = 9, WHOLE_MARK = 6, EXTRA_MARK = 7;

    /// <summary>
    /// Called once from the constructor. Handlers given here read Account when a message arrives,
    /// not when they are registered.
    /// </summary>
    void RegisterGoods()
    {
        RegisterHandler(MsgID.UpdateGoodsID, UpdateGoodsHandle);
        RegisterHandler(MsgID.BuyStoreGoodsRespID, BuyStoreGoodsRespHandler);
        RegisterHandler(MsgID.RefreshStoreGoodsRespID, RefreshStoreGoodsRespHandler);
        RegisterHandler(MsgID.UpdateBottomBoxInfoID, UpdateBottomBoxInfos);
        RegisterHandler(MsgID.UpdateFlashSaleStoreInfoID, OnUpdateFlashSaleStoreInfo);
        RegisterHandler(MsgID.UpdateFashionCollectionInfosID,
            pack => Account.fashionCollectionInfo = pack.Deserialize<UpdateFashionCollectionInfos>().infos);
        RegisterHandler(MsgID.UpdateFashionCombinationFashionInfoID, UpdateFashionCombinationInfo);
        RegisterHandler(MsgID.GetFashionCollectionAwardsRespID, UpdateFashionCollectionAward);
        RegisterHandler(MsgID.MessageSwitchSkinBallRespID, OnUpdateSkinFXBallResp);

        // The goods themselves come with a message of their own.
        RegisterHandler(MsgID.DecomposeGoodsRespID, _ => Log.Info("-----DecomposeGoodsResp"));
        RegisterHandler(MsgID.FashionOperationRespID, _ => { });
    }

    /// <summary>
    /// Entries are applied in the order of the list. The scripts hear of gifts once, after the
    /// loop, however many came, so by then the whole list has been gone through.
    /// </summary>
    static void UpdateGoodsHandle(Pack pack)
    {
        Log.Info("---------------------UpdateGoodsHandle");
        var hasGift = false;
        foreach (var update in pack.Deserialize<UpdateGoods>().goods_list)
        {
            // One that fails must not take the others along.
            try
            {
                // An entry without data is skipped. The |= runs Take even when hasGift is already
                // true; a short-circuiting || would leave the goods after the first gift
                // unapplied.
                if (update.data is { } data)
                    hasGift |= Take(update.type, data);
            }
            catch (Exception error)
            {
                Log.Exception(error);
            }
        }
        if (!hasGift)
            return;
        // The flag is set before the call, so a script that reads it while handling "Package"
        // already finds it true.
        LuaScriptMgr.Instance?.GetLuaTable("_G")?.Set("NeedGetGift", true);
        LuaScriptMgr.Instance?.CallLuaFunction("UpdateRedDotHandler.MessageHandler", "Package");
    }

    /// <summary>True for a gift that waits to be opened.</summary>
    static bool Take(GoodsUpdateType type, GoodsProto data)
    {
        // Looked up by category and uuid before anything changes. When nothing is held, an update
        // does nothing, and a delete matches no case and falls through to false.
        var held = Account.GetGoods(data.category, data.uuid);
        switch (type)
        {
            case GoodsUpdateType.GUT_NEW:
                var goods = new Goods();
                // Filled before it is added, so that Account never receives goods without their
                // data.
                goods.Init(data);
                Account.AddGoods(goods);
                if (data.category == GoodsCategory.GC_FASHION)
                    MarkOutfit(goods);
                // Both the category and the sub category must fit. A new outfit therefore gives
                // false, and so do updates and deletions.
                return data.category == GoodsCategory.GC_CONSUME && goods.GetSubCategory() == GoodsSubCategory.GSC_2;
            case GoodsUpdateType.GUT_UPDATE:
                held?.Init(data);
                break;
            case GoodsUpdateType.GUT_DELETE when held != null:
                Account.DelGoods(data.category, data.uuid);
                break;
        }
        return false;
    }

    /// <summary>A red dot on every part of the wardrobe that has something new.</summary>
    static void MarkOutfit(Goods outfit)
    {
        // An exclusive suit gets the one mark 9, and its parts are not looked at.
        if (GameSystem.Instance.fashionExclusiveConfig.GetFashionExclusiveCfg(outfit.GetID()) != null)
        {
            Mark(EXCLUSIVE_MARK);
            return;
        }
        foreach (var part in outfit.GetFashionSubCategory())
        {
            // Parts 6 to 8 share mark 7, part 0 becomes mark 6, and any other part keeps its own
            // number. An outfit with parts 2 and 8 sets marks 2 and 7. Part 0 also ends the loop,
            // as its mark covers all.
            Mark(part is >= 6 and <= 8 ? EXTRA_MARK : part == 0 ? WHOLE_MARK : (int)part);
            if (part == 0)
                return;
        }
    }

    /// <summary>
    /// An error thrown by the script skips the red dot in Account and ends up in the catch of
    /// UpdateGoodsHandle. The goods are in Account by then and stay there.
    /// </summary>
    static void Mark(int place)
    {
        LuaScriptMgr.Instance?.CallLuaFunction("UpdateRedDotHandler.OperateFashionTip", "Add", place);
        // Red dots are bits of one number: place 6 gives 64 and place 9 gives 512. A place must
        // stay below 32, since a shift of a uint wraps round there.
        Account.AddRedDot(1u << place);
    }

    /// <summary>
    /// Takes nothing but the new limits from the answer. A store that isn't listed changes nothing.
    /// </summary>
    static void BuyStoreGoodsRespHandler(Pack pack)
    {
        var answer = pack.Deserialize<BuyStoreGoodsResp>();
        if (answer.result != 0)
            return;
        switch (answer.store_id)
        {
            case StoreType.ST_BLACK:
                Account.BlackInfoLimit = answer.limit;
                break;
            case StoreType.ST_OUTLETS:
                Account.SaleLimit = answer.limit;
                break;
            case StoreType.ST_CORPS:
                // This store reads corps_limit, where the others read limit.
                Account.CorpsSaleLimit = answer.corps_limit;
                break;
            case StoreType.ST_ACTIVITY:
                Account.ActivityStoreLimit = answer.limit;
                break;
            // Both event stores share one limit, so an answer from either replaces what the other
            // left.
            case StoreType.ST_EVENT_GLOD or StoreType.ST_EVENT_SILVER:
                Account.ConvertLimit = answer.limit;
                break;
            case StoreType.ST_DEADLINE:
                Account.DeadlineStoreInfo = answer.limit;
                break;
        }
    }

    static void RefreshStoreGoodsRespHandler(Pack pack)
    {
        var answer = pack.Deserialize<RefreshStoreGoodsResp>();
        if (answer.result != 0)
        {
            // The name of the error serves as the key of the text. A number that ErrorID doesn't
            // name becomes a key made of its digits.
            CommonFunction.ShowTip(CommonFunction.GetConstString($"{(ErrorID)answer.result}"), UIManager.Instance?.GetActiveForm()?.Object);
            return;
        }
        var store = answer.store_id switch
        {
            StoreType.ST_OUTLETS => Account.SaleInfo,
            StoreType.ST_BLACK => Account.BlackInfo,
            _ => null,
        };
        // The list is emptied and refilled in place, so whoever holds it sees the new goods. For a
        // store other than these two, or one not loaded yet, nothing happens.
        store?.goods_list.Clear();
        store?.goods_list.AddRange(answer.goods_list);
    }

    static void UpdateBottomBoxInfos(Pack pack)
    {
        if (pack.Deserialize<UpdateBottomBoxInfo>().info is not { } box)
            return;
        // The list is made when the first box arrives. After that a box with the same goods_id is
        // replaced where it stands, and an unknown one goes to the end.
        var boxes = Account.BottomBoxInfo ??= [];
        var index = boxes.FindIndex(held => held.goods_id == box.goods_id);
        if (index < 0)
            boxes.Add(box);
        else
            boxes[index] = box;
    }

    /// <summary>Scripts ask before they show the store.</summary>
    public static void GetFlashSaleStoreInfo() =>
        GameSystem.Instance.mNetworkManager?.m_platConn?.SendPack(0, new GetFlashSaleStoreInfoReq(), MsgID.GetFlashSaleStoreInfoReqID);

    static void OnUpdateFlashSaleStoreInfo(Pack pack)
    {
        var message = pack.Deserialize<UpdateFlashSaleStoreInfo>();
        (Account.TimeLimitInfo, Account.TimeLimitLimit) = (message.info, message.limits);
        // Told after both values are in Account, so the script can read them. Without the Shop
        // table or its function, the values are just kept.
        if (LuaScriptMgr.Instance?.GetLuaTable("Shop") is { } shop)
            (shop["UpdateFlashSaleStoreInfo"] as LuaFunction)?.Call(shop);
    }

    static void UpdateFashionCombinationInfo(Pack pack)
    {
        var message = pack.Deserialize<UpdateFashionCombinationFashionInfo>();
        if (Account.fashionCollectionInfo.Find(collection => collection.id == message.collection_id) is not { } collection)
            return;
        // Written before the outfit is looked for, so the count is right even when the outfit
        // isn't found.
        collection.owned_count = message.owned_count;
        var outfits = collection.infos.Find(combination => combination.id == message.combination_id)?.infos;
        // A missing combination and an outfit that isn't in it both come out as -1, which leaves
        // the list untouched.
        var index = outfits?.FindIndex(outfit => outfit.id == message.info?.id) ?? -1;
        if (index >= 0)
            outfits![index] = message.info!;
    }

    /// <summary>
    /// A refused award keeps the info from before.
    /// </summary>
    static void UpdateFashionCollectionAward(Pack pack)
    {
        var answer = pack.Deserialize<GetFashionCollectionAwardsResp>();
        if (answer.result == 0)
            Account.fashionCollectionsAwardsInfo = answer.info;
    }

    static void OnUpdateSkinFXBallResp(Pack pack)
    {
        Account.skinBallId = pack.Deserialize<MessageSwitchSkinBallResp>().id;
        Log.Info($"当前百变篮球id更改为：{Account.skinBallId}");
    }
}
