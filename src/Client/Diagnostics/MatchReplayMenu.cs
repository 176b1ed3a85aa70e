/*
 * Draws the replay buttons and the current turn number, and keeps MatchReplayer in step with the
 * client's match. OnFrame notices when the match changes and starts or closes the recording;
 * OnOverlay draws the panel and acts on clicks. Both do nothing unless this component is the
 * registered Instance.
 */
namespace Courtlark.Client;

/// <summary>A developers' panel that records every match and replays it. It exists only while the data folder has "Replay.enable" with the text "1".</summary>
public sealed class MatchReplayMenu : Component
{
    static readonly Rect buttonWindow = new(60, 55, 120, 190), turnWindow = new(60, 250, 120, 60), switchWindow = new(60, 5, 120, 40);
    static readonly Color ground = new(1, 0.92f, 0.016f);
    static readonly TextStyle buttonText = new(18, new Color(0, 0, 0), Height: 30), turnText = buttonText with { Height = 40 };

    bool panelOpen = true;
    GameMatch? _match;

    public static MatchReplayMenu? Instance { get; private set; }

    static MatchReplayer Replayer => MatchReplayer.Instance;
    static bool IsReplaying => TurnController.Instance.playMode == TurnController.PlayMode.Replay;

    protected override void OnCreated()
    {
        var switchFile = App.DataFolder + "/Replay.enable";
        // The text must be exactly "1": with a line break after it the panel is destroyed. A
        // second copy goes the same way.
        if (Instance != null || !File.Exists(switchFile) || File.ReadAllText(switchFile) != "1")
        {
            Object.Destroy();
            return;
        }
        Instance = this;
        Object.SurvivesScenes = true;
    }

    /// <summary>
    /// A rejected copy is destroyed too, and must not clear the Instance that belongs to the first.
    /// </summary>
    protected override void OnDestroyed()
    {
        if (ReferenceEquals(Instance, this))
            Instance = null;
    }

    /// <summary>A replay keeps the record that it plays: a new one would stay empty, and saving it would wipe the file.</summary>
    protected override void OnFrame()
    {
        // Work is done only when the match differs from the remembered one, so a recording is
        // initialized once per match and not on each frame.
        var current = GameSystem.Instance.mClient?.mCurMatch;
        if (Instance != this || current == _match)
            return;
        _match = current;
        if (current == null)
            Replayer.Close();
        else if (!IsReplaying)
            Replayer.Initialize(current, recordTurns: true);
    }

    protected override void OnOverlay()
    {
        if (Instance != this)
            return;
        if (panelOpen)
        {
            // The windows are only backgrounds with empty contents. The buttons are placed from
            // the same fixed rectangles, so a draggable window would slide away from them.
            Overlay.Window(0, buttonWindow, "REPLAY", () => { }, draggable: false);
            DrawButtons();
            Overlay.Window(1, turnWindow, "FRAME ID", () => { }, draggable: false);
            Write(TurnController.Instance.turnManager?.curExecTurnID.ToString() ?? "UI Mode", new(turnWindow.X, turnWindow.Y + 18, 120, 40), turnText);
        }
        Overlay.Window(2, switchWindow, "", () => { }, draggable: false);
        // A click flips the flag after the panel has been drawn, so the change shows at the next
        // drawing. This button stays outside the condition, or a hidden panel could not be
        // reopened.
        panelOpen ^= Button("Hide/Show", switchWindow, 4);
    }

    void DrawButtons()
    {
        // Button stands first in the condition because it also draws: with the test in front, the
        // button would vanish while there is no match.
        if (Button("SaveData", buttonWindow, 20) && Replayer.match != null)
            Replayer.SaveReplayData();
        if (Button("Replay", buttonWindow, 50))
            Replayer.Replay();
        if (Button("LoadData", buttonWindow, 80))
            Replayer.Load();
        if (Button("ConverTxt", buttonWindow, 110))
            Replayer.PrintTxt();
        if (Button("QuitGame", buttonWindow, 140) && _match != null && IsReplaying)
            MatchMsgCenter.BackToHallByMatch(_match);
    }

    static bool Button(string text, Rect window, float top)
    {
        // SaveData with top 20 lies at x 70 and y 75 and is 30 high, so it ends at 105, just where
        // Replay with top 50 begins.
        var place = new Rect(window.X + 10, window.Y + top, 100, 30);
        Write(text, place, buttonText);
        return Overlay.InvisibleButton(place);
    }

    static void Write(string text, Rect place, TextStyle style)
    {
        using (Overlay.Area(place, ground))
            Overlay.CenteredLabel(text, style);
    }
}
