namespace Courtlark.Client;

/// <summary>Changes one parameter of an animator when another widget or the event of a clip asks for it.</summary>
public sealed class AnimatorContrl : Component
{
    [Setting] public StateAnimator mAnimator = null!;
    [Setting] public string mParamName = "";
    [Setting] public AnimatorContrlType mType;
    [Setting] public int iValue;

    /// <summary>"Operate": events call it by this name.</summary>
    public void 操作()
    {
        mAnimator.Enabled = true;
        if (mType == AnimatorContrlType.Trigger)
            mAnimator.Trigger(mParamName);
        else
            mAnimator.Set(mParamName, Changed(mAnimator.Get(mParamName)));
    }

    float Changed(float value) => mType switch
    {
        AnimatorContrlType.Switch_Bool => value == 0 ? 1 : 0,
        AnimatorContrlType.Open_Bool => 1,
        AnimatorContrlType.Close_Bool => 0,
        AnimatorContrlType.Setting_Int => iValue,
        AnimatorContrlType.Def_Int => value + iValue,
        _ => value,
    };
}
