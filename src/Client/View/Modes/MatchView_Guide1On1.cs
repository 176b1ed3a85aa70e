namespace Courtlark.Client;

// TODO
public sealed class MatchView_Guide1On1(GameMatch_Guide1ON1 match) : MatchView(match);
