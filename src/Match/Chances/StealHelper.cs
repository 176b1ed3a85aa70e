namespace Courtlark.Match;

/// <summary>Whether a player stands where he can steal the ball.</summary>
public static class StealHelper
{
    static readonly Number FRONT_ANGLE = 90;

    /// <summary>Whether a steal skill fits where the stealer stands, as the holder of the ball sees it.</summary>
    public static bool StealAngleFilter(UBasketball? ball, Player stealer, SkillInstance skillInstnce)
    {
        if (ball?.m_owner is not { } holder)
            return false;
        if (Vector3.Angle(holder.GetDirToOther(stealer), holder.forward) > FRONT_ANGLE)
            return skillInstnce.SpecOrZero(SkillSpecParam.eSteal_back_dist) != Number.zero;

        var minDistance = skillInstnce.Spec(SkillSpecParam.eSteal_dist);
        var flyDistance = skillInstnce.SpecOrZero(SkillSpecParam.eSteal_flydist);
        if (flyDistance == Number.zero)
            return minDistance != Number.zero;
        var distance = MatchUtils.HorizonalDistance(stealer.position, holder.position);
        return distance <= flyDistance && distance >= minDistance;
    }
}
