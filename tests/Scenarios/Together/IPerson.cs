namespace Courtlark.Client.Tests;

/// <summary>Somebody at a client of his own. Only framework types pass, because each client has its own copy of ours.</summary>
public interface IPerson
{
    /// <summary>Errors and exceptions that his client has logged.</summary>
    string[] Errors { get; }
    string[] LastLines { get; }

    bool IsInRoom { get; }

    /// <summary>The last turn that his match has played; 0 without one.</summary>
    int Turn { get; }
    (int Home, int Away) Score { get; }

    /// <summary>The digests that the server has passed on to him, by turn and slot.</summary>
    Dictionary<(uint Turn, uint Slot), uint> Digests { get; }

    /// <summary>The score that the server has counted.</summary>
    (int Home, int Away)? Result { get; }

    /// <summary>The match runs at its normal pace, over UDP, and takes his keys.</summary>
    bool IsOnCourt { get; }
    bool IsMatchOver { get; }

    /// <summary>The name shown above the court.</summary>
    string TeamName { get; }

    /// <summary>How many people of his match are away, so that the computer plays for them.</summary>
    int Absentees { get; }

    /// <summary>Starts the game and signs in: as a guest, or as the account that the folder remembers.</summary>
    void Launch(string servicesUrl, string dataFolder);

    /// <summary>One frame, in which he plays by the keys if he is on the court.</summary>
    void Step();

    /// <summary>It is shown, and no answer is awaited.</summary>
    bool Sees(string path);

    /// <summary>The text of this key of the text table is on his screen.</summary>
    bool Reads(string key);

    /// <summary>False while the button is missing or off.</summary>
    bool TryPress(string path);

    /// <summary>Makes his copy of the match differ from the others.</summary>
    void DrawOnceMore();

    /// <summary>The process ends without a word to anybody.</summary>
    void Kill();
}
