/*
 * Names numeric payment results, with 0 as success. The values jump from 6 to 1138, so they cannot
 * serve as array indexes.
 */
namespace SDKManager;

public enum PayRetErrorCode
{
    Success = 0,
    WrongParm = 1,
    LogtimeOut = 2,
    OrderFail = 3,
    GetItemFail = 4,
    DistributeGoodsFail = 5,
    DistributeGoodsSucc = 6,
    OrderFailError = 1138,
    DistributeFailError0 = 1139,
    DistributeFailError1 = 1140,
    DistributeFailError2 = 1141,
}
