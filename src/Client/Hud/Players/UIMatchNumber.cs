/*
 * Turns a value and a place on the court into a floating number. DrawUINumberSpring has Spawn copy
 * the prefab under the object tagged "Number", gives the copy a UINumberSpringEffector filled from
 * the settings, and lists it. OnFrame drives the effectors of the listed numbers; one that has run
 * its time calls back onEffectDone, which unlists and destroys its number. OnStarted must have
 * found the root and the prefab first.
 */
namespace Courtlark.Client;

/// <summary>Lets numbers float up from places of the court, and removes them once they have faded.</summary>
public sealed class UIMatchNumber : Component, UINumberEffector.EffectDoneListener
{
    const string NUMBER = "Prefab/GUI/Number";

    /// <summary>Depths are used in rotation, so that a new number lies over those that still show.</summary>
    const int DEPTHS = 1000;

    /// <summary>Distance from one digit to the next, in widths of a digit.</summary>
    [Setting] public float m_SpringNumberIntervalAdjustment = 1;

    /// <summary>Metres, as the offsets below.</summary>
    [Setting] public Vector2 m_SpringNumberPosOffset;
    [Setting] public float m_SpringNumberSize = 1;
    [Setting] public Vector2 m_SpringNumberWorldSpawnOffset;

    /// <summary>The most that is added to the offset at random.</summary>
    [Setting] public float m_SpringRamdonSpawnRange = 5;
    /// <summary>
    /// The offset curves give a speed, not a place: the effector adds value × frame time / 0.033 to
    /// the position. At a value of 10, a frame of 0.0165 s moves the number by 5. The curve that
    /// ends last sets the lifetime, 3 s with these defaults.
    /// </summary>
    [Setting] public Curve m_springEffectorOffsetX = new((0, 0), (3, 40));
    [Setting] public Curve m_springEffectorOffsetY = new((0, 0), (3, 40));
    [Setting] public Curve m_springEffectorScale = new((0, 0), (0.25f, 1));
    [Setting] public Curve m_springEffectorRed = new((1, 1), (3, 0));
    [Setting] public Curve m_springEffectorGreen = new((1, 1), (3, 0));
    [Setting] public Curve m_springEffectorBlue = new((1, 1), (3, 0));
    [Setting] public Curve m_springEffectorAlpha = new((1, 1), (3, 0));
    [Setting] public Atlas? m_pfNumAtlas;
    [Setting] public float m_fCriticalSizeMul = 1.1f;
    [Setting] public SceneObject? m_resNumber;
    SceneObject? m_NumberRoot;
    readonly List<SceneObject> m_SpringNumbers = [];
    int m_iDepth = DEPTHS;

    protected override void OnStarted()
    {
        m_NumberRoot = Scenes.FindTagged("Number");
        if (m_NumberRoot == null)
            Log.Error("UI Root is null");
        m_resNumber ??= ResourceLoadManager.Instance.LoadPrefab(NUMBER, ResourceTag.etGameMatch);
        if (m_resNumber == null)
            Log.Error("Can not find the number resource");
    }

    /// <param name="iDirection">1 drifts to the right, -1 to the left.</param>
    public void DrawUINumberSpring(Vector3 vWorldPos, int iNum, int iDirection)
    {
        if (Spawn(iNum) is not { } number || number.Get<UIPopupElement>() is not { } popup)
            return;
        number.Scale = new(m_SpringNumberSize);
        if (popup is UINumber digits)
            digits.m_fIntervalAdjust = m_SpringNumberIntervalAdjustment;
        // The court's Z is dropped here. The effector draws the random part for X and Y
        // separately, and iDirection mirrors the drift on X alone.
        popup.m_effector = new UINumberSpringEffector(number, this, new(m_SpringNumberWorldSpawnOffset, 0), m_SpringRamdonSpawnRange, iDirection)
        {
            m_offsetXCurve = m_springEffectorOffsetX,
            m_offsetYCurve = m_springEffectorOffsetY,
            m_scaleCurve = m_springEffectorScale,
            m_colorRedCurve = m_springEffectorRed,
            m_colorGreenCurve = m_springEffectorGreen,
            m_colorBlueCurve = m_springEffectorBlue,
            m_colorAlphaCurve = m_springEffectorAlpha,
            m_globalNumberSizeAdjust = m_SpringNumberSize,
            m_numberWorldPos = new(vWorldPos.X + m_SpringNumberPosOffset.X, vWorldPos.Y + m_SpringNumberPosOffset.Y, 0),
        };
        m_SpringNumbers.Add(number);
    }

    SceneObject? Spawn(int value)
    {
        if (m_NumberRoot == null || CommonFunction.InstantiateObject(m_resNumber, m_NumberRoot) is not { } number)
            return null;
        number.Scale = Vector3.One;
        ObjectPoolManager.ResetChild(number, Layers.Number("GUI"));
        // A prefab with another kind of popup is returned as it is: the value is ignored and no
        // depth is used up.
        if (number.Get<UINumber>() is not { } digits)
            return number;
        // UINumber redraws when value or alignment differs from the last drawn, which start as 0
        // and left. Centre differs from left, so a value of 0 is drawn too.
        digits.m_alignMode = UINumber.Alignment.center;
        digits.m_value = value;
        digits.m_atlas = m_pfNumAtlas;
        digits.SetOrder(m_iDepth);
        // Runs from 1000 to 1999, then 2000 % 1000 + 1000 gives 1000 again. SetOrder multiplies by
        // the section count, by default 20, so neighbours start at 20000 and 20020 and their
        // digits don't interleave.
        m_iDepth = (m_iDepth + 1) % DEPTHS + DEPTHS;
        return number;
    }

    protected override void OnFrame()
    {
        // Backwards, as finished numbers leave the list meanwhile.
        for (var i = m_SpringNumbers.Count - 1; i >= 0; i--)
            m_SpringNumbers[i].Get<UIPopupElement>()?.m_effector?.Update();
    }

    public void onEffectDone(UINumberEffector effector)
    {
        // Remove returns false for a number that has left the list, so a repeated call doesn't
        // destroy it twice.
        if (effector.GetEffectNumber() is { } number && m_SpringNumbers.Remove(number))
            number.Destroy();
    }
}
