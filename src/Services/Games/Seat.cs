namespace Courtlark.Services;

/// <summary>Somebody's place in an online match. It outlasts his links.</summary>
sealed class Seat(Game game, User user, SeatKind kind)
{
    public Game Game => game;
    public User User => user;
    public SeatKind Kind => kind;

    /// <summary>A secret token that identifies the seat's owner on the game link and in the match report.</summary>
    public string Ticket { get; } = Secrets.NewToken();

    /// <summary>The place of a player's input word in a turn.</summary>
    public uint Slot { get; init; }

    /// <summary>The player from whose side he sees the match: a player's is himself.</summary>
    public string Follows { get; set; } = user.Id;

    /// <summary>False once he has left for good, or the match is settled.</summary>
    public bool IsHeld => user.Seat == this;

    public InputLatch Input { get; set; } = InputLatch.Released();

    /// <summary>The game link.</summary>
    public Peer? Link { get; set; }

    /// <summary>Timestamp of that link's entry.</summary>
    public long EnteredAt { get; set; }

    /// <summary>His link has all turns so far and gets each new one. Not before: a client takes whatever turn comes first as its start.</summary>
    public bool IsLive { get; set; }

    /// <summary>The turns have told everybody that the computer plays for him.</summary>
    public bool IsAway { get; set; }

    /// <summary>His last notice was one to rejoin.</summary>
    public bool IsRejoining { get; set; }

    /// <summary>Batches of turns that this link has asked for and got. None while a spectator or referee loads the match.</summary>
    public int Batches { get; set; }

    /// <summary>How many turns a spectator's link has got.</summary>
    public int Cursor { get; set; }

    public bool NeedsTcp { get; set; }

    /// <summary>Timestamp of a notice for UDP that he has not followed yet.</summary>
    public long? NoticedAt { get; set; }

    /// <summary>The quick messages that have come since this timestamp.</summary>
    public int Messages { get; set; }
    public long MessagesSince { get; set; }

    /// <summary>How much of the match he has loaded, in percent, as the others know it.</summary>
    public uint Progress { get; set; }

    public GameBeginReq? BeginRequest { get; set; }

    /// <summary>The last turn for which he has sent a digest.</summary>
    public uint LastChecked { get; set; }

    public TeamMatchData? Report { get; set; }

    /// <summary>Why the match has ended without a result, as long as a spectator or referee has yet to hear it.</summary>
    public NotifyWatchException? Farewell { get; set; }

    /// <summary>Tells a spectator or referee how the match has ended, if it has. Without a result he has to go.</summary>
    public void TellEnd()
    {
        if (Farewell != null)
        {
            user.Send(MsgID.NotifyWatchExceptionID, Farewell);
            Leave();
        }
        else if (IsHeld && game.Answers is { } answers)
            user.Send(MsgID.ExitWatchGameRespID, answers[Follows]);
    }

    /// <summary>A spectator or referee goes. His game link stays until he logs out of it.</summary>
    public void Leave()
    {
        (IsLive, Farewell) = (false, null);
        game.Seats.Remove(this);
        if (user.Seat == this)
            user.Seat = null;
    }
}
