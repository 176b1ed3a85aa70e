namespace Courtlark.Client;

/// <summary>The speech bubbles and expressions of one team, at most one over each player.</summary>
public sealed class UIMatchMessageBlob : Component
{
    public sealed record MsgBlob(SceneObject goBtn, MatchCustomMsg msg);

    const string BUBBLE = "Prefab/GUI/ButtonTalk3", EXPRESSION = "Prefab/GUI/ExpressionItem";

    /// <summary>Seconds.</summary>
    const float m_dispearTime = 1.5f;
    const float EXPRESSION_SCALE = 0.55f, FRAMES_PER_SECOND = 8;

    /// <summary>The menu type of a message that stands for an expression.</summary>
    const uint EXPRESSION_MENU = 4;

    readonly List<MsgBlob> m_goBlobs = [];

    /// <summary>Hidden pool copies; every bubble is a copy of one of them.</summary>
    SceneObject? m_goBlob, m_expressionObject;

    public MatchView? matchView { get; set; }

    protected override void OnCreated()
    {
        m_goBlob = TakeTemplate(BUBBLE);
        m_expressionObject = TakeTemplate(EXPRESSION);
        if (m_expressionObject == null)
            Log.Error($"There is no {EXPRESSION} for expressions.");
    }

    static SceneObject? TakeTemplate(string path)
    {
        if (ObjectPoolManager.Instance.TryGetObject(path, PoolLifeTime.Free) is not { } template)
            return null;
        (template.Parent, template.LocalPosition, template.Scale, template.Active) = (null, new(-2000, 0, 2000), Vector3.One, false);
        return template;
    }

    protected override void OnDestroyed()
    {
        if (m_goBlob != null)
            ObjectPoolManager.Instance.Release(m_goBlob, BUBBLE, PoolLifeTime.Free);
        if (m_expressionObject != null)
            ObjectPoolManager.Instance.Release(m_expressionObject, EXPRESSION, PoolLifeTime.Free);
    }

    public void AddNewBlob(MatchCustomMsg msg, bool bHome)
    {
        Remove(msg.playerId);
        if (Add(m_goBlob, BUBBLE, msg, 1) is not { } bubble)
            return;
        bubble.GetBelow<Label>(inactive: true)?.Text = msg.pop_text;
        if (msg.pop_icon != 0 && GameSystem.Instance.talkMatchConfig.GetTalkMatchById(msg.pop_icon) is { icon: { } icon })
            bubble.Get<Sprite>("ButtonTalk3")?.Image = icon;
    }

    public void AddExpression(int expressionID, uint playerID)
    {
        Remove(playerID);
        if (ExpressionPicker.FindExpression(expressionID) is not { } expression)
        {
            Log.Error("copy from upside");
            return;
        }
        MatchCustomMsg message = new() { menu_type = EXPRESSION_MENU, playerId = playerID, id = (uint)expressionID };
        if (Add(m_expressionObject, EXPRESSION, message, EXPRESSION_SCALE) is not { } bubble)
            return;
        if (bubble.GetBelow<Sprite>(inactive: true) is { } face)
            ExpressionPicker.ShowExpression(face, expression);
        if (bubble.GetBelow<FrameAnimation>(inactive: true) is not { } animation)
            return;
        (animation.spritePrefix, animation.beginFrame, animation.endFrame) = ($"{expression.SpriteName}_", 1, (int)expression.Frame);
        animation.frameRate = FRAMES_PER_SECOND;
        animation.makePixelPerfect = animation.loop = animation.autoStart = animation.Enabled = true;
    }

    /// <summary>The bubble waits off screen for the next <see cref="UpdateView"/>.</summary>
    SceneObject? Add(SceneObject? template, string path, MatchCustomMsg msg, float scale)
    {
        if (template == null)
        {
            Log.Error($"There is no {path} for what a player says.");
            return null;
        }
        var bubble = template.Copy(Object.Parent);
        (bubble.LocalPosition, bubble.Scale, bubble.Active) = (new(2000), new(scale), true);
        MsgBlob blob = new(bubble, msg);
        m_goBlobs.Add(blob);
        AlphaTween.Start(bubble, m_dispearTime, 1).Finished = () =>
        {
            if (m_goBlobs.Remove(blob))
                bubble.Destroy();
        };
        return bubble;
    }

    public void RemoveCurrnetBlob(Player player) => Remove((uint)player.index);

    void Remove(uint playerIndex)
    {
        var at = m_goBlobs.FindIndex(blob => blob.msg.playerId == playerIndex);
        if (at < 0)
            return;
        m_goBlobs[at].goBtn.Destroy();
        m_goBlobs.RemoveAt(at);
    }

    /// <summary>Puts every bubble over its sender's head. A spectator's display has no view here, and shows no bubbles.</summary>
    public void UpdateView()
    {
        if (matchView == null)
            return;
        foreach (var blob in m_goBlobs)
            if (matchView.match.playerMgr.GetPlayerByIndex((int)blob.msg.playerId) is not { } sender)
                Log.Error($"blob owner: {blob.msg.playerId} can not be null");
            else if (matchView.GetPlayerView(sender.index) is { model.head: { } head })
                blob.goBtn.LocalPosition = CalUIPosFromMainPos(head.Position);
    }

    public Vector3 CalUIPosFromMainPos(Vector3 position) => UITracePlayer.Above(position, matchView) ?? new(2000);
}
