namespace Courtlark.Client;

/// <summary>A curve through the latest points of a history, newest first: the trail of something that moves.</summary>
public sealed class SplineDyn
{
    Vector3[]? arPos;
    int PointNumMax = 10, PointNumCur, PointPushHistory;

    public bool IsOK => arPos != null;
    public int PointNum => PointNumCur;

    /// <summary>How many points were ever pushed.</summary>
    public int PointNumHistory => PointPushHistory;

    /// <summary>Needed before the first push; empties the history.</summary>
    public void SetPointNumMax(int capacity) => (PointNumMax, arPos, PointNumCur) = (capacity, new Vector3[capacity], 0);

    public void PushFront(Vector3 point)
    {
        PointPushHistory++;
        PointNumCur = Math.Min(PointNumCur + 1, PointNumMax);
        Array.Copy(arPos!, 0, arPos!, 1, PointNumCur - 1);
        arPos![0] = point;
    }

    /// <summary>The curve ends at the oldest point, also while the history is not full.</summary>
    public Vector3 GetPoint(float t) => Spline.Hermite(arPos.AsSpan(0, Math.Max(PointNumCur, 1)), t, 0.8f);
}
