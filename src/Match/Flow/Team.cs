using System.Collections;

namespace Courtlark.Match;

/// <summary>One side of the court.</summary>
public class Team(Team.Side side) : IEnumerable<Player>
{
    public enum Side
    {
        eNone = 0,
        eHome = 1,
        eAway = 2,
    }

    static readonly Number SHOW_TIME = 30;

    /// <summary>By court position; higher comes first.</summary>
    static readonly int[] positionPriority = [0, 4, 3, 5, 1, 2];

    public readonly Side m_side = side;
    public GameMatch.MatchRole m_role;
    public readonly List<Player> m_members = [];
    Number m_fightingCapacity;
    public bool isQuennorShowTime;
    public readonly List<Player> QuennorShowTimePlayer = [];
    public int initialBallHolderIndex;
    public int initialBallHolderIndexByQuennor;

    public List<Player> members => m_members;

    /// <summary>The members' sum, kept once it isn't 0.</summary>
    public Number fightingCapacity
    {
        get
        {
            if (m_fightingCapacity == Number.zero)
                foreach (var member in m_members)
                    m_fightingCapacity += member.m_fightingCapacity;
            return m_fightingCapacity;
        }
    }

    public void AddMember(Player player) => m_members.Add(player);
    public void RemoveMember(Player player) => m_members.Remove(player);
    public void Clear() => m_members.Clear();
    public int GetMemberCount() => m_members.Count;
    public Player? GetMember(int idx) => idx < m_members.Count ? m_members[idx] : null;
    public List<Player>.Enumerator GetEnumerator() => m_members.GetEnumerator();
    IEnumerator<Player> IEnumerable<Player>.GetEnumerator() => m_members.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => m_members.GetEnumerator();

    public int GetRealMemberCount()
    {
        var count = 0;
        foreach (var member in m_members)
            if (!member.isNPC)
                count++;
        return count;
    }

    public Player? GetFirstRealMember()
    {
        foreach (var member in m_members)
            if (!member.isNPC)
                return member;
        return null;
    }

    /// <summary>The user may go on with a team-mate.</summary>
    public bool isEnableSwitch()
    {
        if (m_members.Count <= 1)
            return false;
        foreach (var member in m_members)
            if (member.isNPC || member.m_roleInfo.acc_id != m_members[0].m_roleInfo.acc_id)
                return false;
        return true;
    }

    public bool InTeam(string accid)
    {
        foreach (var member in m_members)
            if (member.m_roleInfo.acc_id == accid)
                return true;
        return false;
    }

    /// <summary>Who starts the next possession with the ball: everybody in turn.</summary>
    public Player? GetInitialBallHolder(Number gameTime)
    {
        if (isQuennorShowTime && gameTime < SHOW_TIME)
        {
            var star = QuennorShowTimePlayer[initialBallHolderIndexByQuennor];
            initialBallHolderIndexByQuennor = (initialBallHolderIndexByQuennor + 1) % QuennorShowTimePlayer.Count;
            return star;
        }
        var holder = GetMember(initialBallHolderIndex);
        if (holder == null)
            return null;
        Debug.LogFormat("{0} InitialBallHolder: {1} {2}", m_side, initialBallHolderIndex, holder.m_name);
        initialBallHolderIndex = (initialBallHolderIndex + 1) % m_members.Count;
        return holder;
    }

    public void CheckQuennorShowTimePlayer(Player player)
    {
        if (player.m_buffSystem.GetSkillBuff(SkillBuff.BName.QuennorShowTime) is not TalentBuff_QuennorShowTime)
            return;
        isQuennorShowTime = true;
        QuennorShowTimePlayer.Add(player);
    }

    public PlayerOrder GetSortedPlayersByDistance(Player target, bool ascend)
    {
        var players = new PlayerOrder();
        foreach (var member in m_members)
        {
            var place = players.Count;
            while (place > 0 && IsBefore(member, players[place - 1]))
                place--;
            players.Insert(place, member);
        }
        return players;

        bool IsBefore(Player a, Player b)
        {
            var nearer = a.GetDistToOther(target).CompareTo(b.GetDistToOther(target));
            if (nearer == 0)
                return a.index < b.index;
            return ascend ? nearer < 0 : nearer > 0;
        }
    }

    /// <summary>Big men first, then by index.</summary>
    public void SortMember()
    {
        foreach (var member in m_members)
            Debug.LogFormat(" team prev seq: {0} {1}", member, member.m_position);
        ListSort.Sort(m_members, (a, b) =>
        {
            var priority = positionPriority[(int)b.m_position].CompareTo(positionPriority[(int)a.m_position]);
            return priority != 0 ? priority : a.index.CompareTo(b.index);
        });
        foreach (var member in m_members)
            Debug.LogFormat(" team seq: {0} {1}", member, member.m_position);
        if (m_members.Count == 0)
            return;
        m_members[0].match.tracer.Log(TraceType.TeamPlayerSeq, [(int)m_side, .. m_members.Select(member => member.index)]);
    }

    /// <summary>The others in random order; each comparison is a draw.</summary>
    public List<Player> GetTeamMates(Player player)
    {
        var mates = m_members.FindAll(member => member != player);
        ListSort.Sort(mates, (_, _) => player.match.m_random.value > Number.half ? -1 : 1);
        return mates;
    }
}
