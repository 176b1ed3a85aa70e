namespace Courtlark.Match;

/// <summary>The colours of drawings for developers.</summary>
public enum PredefColor
{
    Black,
    Blue,
    Clear,
    Cyan,
    Gray,
    Green,
    Grey,
    Magenta,
    Red,
    White,
    Yellow,
}

/// <summary>Switches and drawings for developers. The client brings its own; until then nothing is drawn and every switch is at rest.</summary>
public abstract class Debugger
{
    public static Debugger Instance = new Silent();

    public interface ISteamer
    {
        void SetMessage(string format, params object?[] args);
    }

    /// <summary>Off: no computer player acts.</summary>
    public bool EnableAI = true;

    public bool EnableDebugMsg;

    /// <summary>Off: the match clock stands still.</summary>
    public bool EnableTimming = true;

    /// <summary>Seconds that replace the match's length; zero leaves it.</summary>
    public Number MatchTime;

    /// <summary>On: the next two fields replace the scores.</summary>
    public bool EnableScore;
    public int HomeScore;
    public int AwayScore;

    /// <summary>On: the next two fields replace the hit rates of each side's shots.</summary>
    public bool EnableShootRate;
    public Number HomeRate;
    public Number AwayRate;

    public bool TalentLog;

    public abstract ISteamer Steamer { get; }
    public abstract void Reset();
    public abstract void DrawSphere(string label, Vector3 position, PredefColor color, float weight);
    public abstract void DrawVector(string label, Vector3 origin, Vector3 vector, PredefColor color, float weight);

    sealed class Silent : Debugger, ISteamer
    {
        public override ISteamer Steamer => this;
        public void SetMessage(string format, params object?[] args) { }
        public override void Reset() { }
        public override void DrawSphere(string label, Vector3 position, PredefColor color, float weight) { }
        public override void DrawVector(string label, Vector3 origin, Vector3 vector, PredefColor color, float weight) { }
    }
}
