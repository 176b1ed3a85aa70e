namespace Courtlark.Client;

/// <summary>The marks on spots from which a basket counts four points. They open towards the end of a match, and close with each goal and before the ending.</summary>
public partial class MatchView
{
    const string FOUR_POINT_MARK = "Prefab/indicator/4PointObject";

    /// <summary>In the order of the match's spots.</summary>
    readonly List<SceneObject> m_4pointObj = [];

    void GameMatch.IListener.OnOpen4Point(List<IM.Vector3> pos)
    {
        // Each spot closes with a basket from it, and after the last one there is nothing to announce.
        if (pos.Count == 0 || m_4pointObj.Count > 0 || m_uiMatch == null)
            return;
        m_uiMatch.ShowPoint4Tips();
        foreach (var place in pos)
        {
            if (TryGetObject(FOUR_POINT_MARK) is not { } mark)
                continue;
            mark.Active = true;
            ObjectPoolManager.ResetParent(mark, null, IM.Utils.Convert(place), Vector3.One);
            m_4pointObj.Add(mark);
        }
    }

    public void RemoveFourPointMarks()
    {
        foreach (var mark in m_4pointObj)
            GiveBack(mark, FOUR_POINT_MARK);
        m_4pointObj.Clear();
    }

    /// <summary>Purple while anybody stands there.</summary>
    void UpdateFourPointMarks()
    {
        var spots = _match.point4Pos;
        if (m_4pointObj.Count != spots.Count)
            return;
        for (var i = 0; i < spots.Count; i++)
        {
            var isTaken = IsAnybodyAt(spots[i]);
            m_4pointObj[i].Find("Effect_Scene_point_purple")?.Active = isTaken;
            m_4pointObj[i].Find("Effect_Scene_point_blue")?.Active = !isTaken;
        }
    }

    bool IsAnybodyAt(IM.Vector3 spot)
    {
        foreach (var player in _match.playerMgr.m_Players)
            if (MatchUtils.HorizonalDistance(player.position, spot) <= _match.Point4PosConfig.radius)
                return true;
        return false;
    }
}
