using static Courtlark.Match.SkillBuff;
using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;

namespace Courtlark.Match.Tests;

/// <summary>For what single talents make of their events. Their rows stand in the test's tables; 2 is the shot rate, +0.5 in most rows.</summary>
public abstract class TalentTest
{
    protected readonly GameMatch match = TestMatch.Create(TestMatch.Data(MatchType.MT_NORMAL, 3, 3));

    protected Player Mate => match.m_homeTeam.m_members[0];
    protected Player Holder => match.m_homeTeam.m_members[1];
    protected Player Rival => match.m_awayTeam.m_members[0];
    protected UBasketball Ball => match.mCurScene.mBall ?? match.mCurScene.CreateBall(false)!;

    protected T Give<T>(BName kind) where T : SkillBuff
    {
        Holder.m_buffSystem.AddTalentBuff((uint)kind);
        return Holder.m_buffSystem.Get<T>()!;
    }

    protected static double Ask(Player player, BName kind, SkillSpecParam param = SkillSpecParam.eShoot_rate, int index = 0)
    {
        var value = player.m_buffSystem.ApplyTalentBuff(kind, param, PrecNumber.one, index);
        return System.Math.Round((double)player.m_buffSystem.ApplyTalentFeedBackBUff(kind, param, value, index), 2);
    }

    protected static void Shoot(SkillBuff buff, Player player, bool scores, Area area = Area.eMiddle)
    {
        player.area = area;
        buff.OnEvent(AnimEvent.eShoot, player, new List<bool> { false, scores, area != Area.eFar, area == Area.eFar });
    }

    protected static void Place(Player one, Player other, Number distance) =>
        one.distToOthers[other.index] = other.distToOthers[one.index] = distance;

    protected void Goal(SkillBuff buff, Player scorer, bool dunk = false)
    {
        Ball.m_actor = scorer;
        Ball.m_isDunk = dunk;
        Ball.m_isLayup = false;
        buff.OnGoal(match.mCurScene.mBasket, Ball);
    }
}
