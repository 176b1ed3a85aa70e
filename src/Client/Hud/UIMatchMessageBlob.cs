namespace Courtlark.Client;

/// <summary>The speech bubbles of one team, at most one over each player.</summary>
public sealed class UIMatchMessageBlob : Component
{
    public sealed record MsgBlob(SceneObject goBtn, MatchCustomMsg msg);

    const string BUBBLE = "Prefab/GUI/ButtonTalk3";

    /// <summary>Seconds.</summary>
    const float m_dispearTime = 1.5f;

    readonly List<MsgBlob> m_goBlobs = [];
    SceneObject? m_goBlob;

    public MatchView? matchView { get; set; }

    protected override void OnCreated()
    {
        m_goBlob = ObjectPoolManager.Instance.TryGetObject(BUBBLE, PoolLifeTime.Free);
        if (m_goBlob == null)
            return;
        m_goBlob.Parent = null;
        m_goBlob.LocalPosition = new(-2000, 0, 2000);
        m_goBlob.Scale = Vector3.One;
        m_goBlob.Active = false;
    }

    protected override void OnDestroyed()
    {
        if (m_goBlob != null)
            ObjectPoolManager.Instance.Release(m_goBlob, BUBBLE, PoolLifeTime.Free);
    }

    public void AddNewBlob(MatchCustomMsg msg, bool isHome)
    {
        Remove(msg.playerId);
        if (m_goBlob == null)
        {
            Log.Error($"There is no {BUBBLE} for what a player says.");
            return;
        }
        if (matchView?.GetPlayerView((int)msg.playerId) is not { } speaker)
        {
            Log.Error($"blob owner: {msg.playerId} can not be null");
            return;
        }
        var bubble = m_goBlob.Copy(Object.Parent);
        bubble.Scale = Vector3.One;
        bubble.Active = true;
        bubble.Get<UITracePlayer>()?.Reset(matchView, speaker);
        bubble.GetBelow<Label>(inactive: true)?.Text = msg.pop_text;
        if (msg.pop_icon != 0 && GameSystem.Instance.talkMatchConfig.GetTalkMatchById(msg.pop_icon) is { icon: { } icon })
            bubble.Get<Sprite>("ButtonTalk3")?.Image = icon;
        Add(new(bubble, msg));
    }

    void Add(MsgBlob blob)
    {
        m_goBlobs.Add(blob);
        AlphaTween.Start(blob.goBtn, m_dispearTime, 1).Finished = () =>
        {
            if (m_goBlobs.Remove(blob))
                blob.goBtn.Destroy();
        };
    }

    /// <summary>Expressions have no table yet.</summary>
    public void AddExpression(int expressionId, int playerIndex) => Log.Error($"There is no expression {expressionId}.");

    public void RemoveCurrnetBlob(Player player) => Remove((uint)player.index);

    void Remove(uint playerIndex)
    {
        var at = m_goBlobs.FindIndex(blob => blob.msg.playerId == playerIndex);
        if (at < 0)
            return;
        m_goBlobs[at].goBtn.Destroy();
        m_goBlobs.RemoveAt(at);
    }
}
