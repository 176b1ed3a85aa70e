namespace Courtlark.Client;

/// <summary>Keeps a note at the top of the screen on the side where the basket isn't.</summary>
public sealed class BesideBasket : Component
{
    /// <summary>Share of the screen's width by which the basket has to be off the middle before the note changes sides.</summary>
    const float ROOM = 0.065f;

    ScreenSide? place;
    int side = -1;

    /// <summary>Units from the middle of the screen.</summary>
    [Setting] public float Aside { get; set; }

    protected override void OnCreated() => place = Object.Get<ScreenSide>();

    protected override void OnEnabled() => Follow();

    protected override void OnLateFrame() => Follow();

    void Follow()
    {
        if (GameSystem.Instance.mClient?.mCurMatch?.mCurScene is { } court && Camera.Main is { } camera)
        {
            var across = camera.WorldToView(IM.Utils.Convert(court.mBasket.m_vShootTarget)).X - 0.5f;
            if (MathF.Abs(across) > ROOM)
                side = across < 0 ? 1 : -1;
        }
        if (place != null)
            place.Offset = place.Offset with { X = side * Aside };
        else
            Object.LocalPosition = Object.LocalPosition with { X = side * Aside };
    }
}
