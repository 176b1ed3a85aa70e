namespace Courtlark.Services;

/// <summary>
/// Answers clients that lack turns. A link gets at most one batch in a step, and none while the last is unsent, so that whoever asks without end
/// holds up no match. Until it is answered, a link's latest request stands.
/// </summary>
sealed class TurnRequests
{
    readonly Dictionary<Peer, Action> open = [];

    public TurnRequests(Router router)
    {
        router.OnGame<NextPlayFrame>(MsgID.NextPlayFrameID, (seat, request) =>
            open[seat.Link!] = () => seat.Game.Relay.CatchUp(seat, request.next_frame_num));
        router.OnGame<GetWatchPlayFrameReq>(MsgID.GetWatchPlayFrameReqID, (seat, request) =>
        {
            seat.Game.Relay.Seek(seat, request.start_frame);
            open[seat.Link!] = () => seat.Game.Relay.Fetch(seat, seat.Game.IsOver);
        });
    }

    public void Step()
    {
        foreach (var (link, answer) in open)
            if (link.IsClosed)
                open.Remove(link);
            else if (link.Unsent == 0 && open.Remove(link))
                answer();
    }
}
