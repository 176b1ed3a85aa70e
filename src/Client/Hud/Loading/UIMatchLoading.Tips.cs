namespace Courtlark.Client;

/// <summary>The rotating tip line.</summary>
public sealed partial class UIMatchLoading
{
    enum TipFor
    {
        Everybody = 1,
        Level,
        Position,
        Role,
    }

    const int RATES = 10000;

    /// <summary>Attempts are counted across calls; the one after these leaves the line unchanged.</summary>
    const uint MOST_TRIES = 4;

    Label LblNarrowTip = null!;
    Player? manPlayer;
    uint radomNum;

    public void TipsRadom()
    {
        while (manPlayer != null)
        {
            var tip = DrawTip(GameSystem.Instance.tipsConfig);
            if (++radomNum > MOST_TRIES)
            {
                radomNum = 0;
                return;
            }
            if (tip == null)
                continue;
            LblNarrowTip.Text = tip.str;
            return;
        }
    }

    TipsConst? DrawTip(TipsConfig table)
    {
        var drawn = Random.Shared.Next(RATES);
        Tips? group = null;
        foreach (var other in table.configs.Values)
            if (other.rate >= drawn && other.rate <= RATES && (group == null || other.rate <= group.rate))
                group = other;
        if (group == null)
            return null;
        var level = MainPlayer.Instance.Level;
        var position = (uint)GameSystem.Instance.RoleBaseConfigData2.GetPosition(manPlayer!.m_roleInfo.id);
        return (TipFor)group.type switch
        {
            TipFor.Everybody => Pick(table, group, 1),
            TipFor.Level => level == 0 ? null : Pick(table, group, Find(group, who => who is [var from, var to, ..] && from <= level && to >= level)),
            TipFor.Position => Pick(table, group, Find(group, who => who is [var wanted, ..] && wanted == position)),
            TipFor.Role => PickForRole(table, group),
            _ => null,
        };
    }

    static uint Find(Tips group, Predicate<List<uint>> fits) => group.index.FirstOrDefault(entry => fits(entry.Value)).Key;

    /// <summary>Of the roles in this match, the last one in the table decides.</summary>
    TipsConst? PickForRole(TipsConfig table, Tips group)
    {
        var role = group.index.Values.LastOrDefault(who => who.Count > 0 && homePlayers.Concat(awayPlayers).Any(player => player.m_roleInfo.id == who[0]))?[0];
        return role == null ? null : Pick(table, group, Find(group, who => who is [var wanted, ..] && wanted == role));
    }

    /// <summary>A random text of the list; the last of several is never drawn.</summary>
    static TipsConst? Pick(TipsConfig table, Tips group, uint alternative) => group.value.TryGetValue(alternative, out var texts)
        ? table.GetTipsConstByID(texts[Random.Shared.Next(Math.Max(1, texts.Count - 1))])
        : null;
}
