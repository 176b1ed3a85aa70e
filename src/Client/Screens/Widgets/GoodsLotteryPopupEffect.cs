namespace Courtlark.Client;

// TODO
public sealed class GoodsLotteryPopupEffect : Component
{
    public Action<int>? OnFlyOver;

    public void OnClickCallBack(SceneObject clicked) { }
}
