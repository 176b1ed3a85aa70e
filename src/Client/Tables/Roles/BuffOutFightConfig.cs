/*
 * Loads BuffOutFightAttr into a dictionary by buff id and answers questions about a buff's type
 * and sub-type. Both getters share Find, which supplies the message for an unknown id.
 */
namespace Courtlark.Client;

/// <summary>The buffs that work outside a match, for the hall's scripts.</summary>
public sealed class BuffOutFightConfig : ConfigBase
{
    public sealed class BuffData
    {
        public uint type;
        public uint goodsId;
        public uint coefficient;
        public uint bevent;

        /// <summary>The game modes in which it applies.</summary>
        public List<uint>? gmode;

        /// <summary>The sub-kind.</summary>
        public uint stype;
        public uint bcontinue;

        /// <summary>Whether several of it add up.</summary>
        public uint baddup;
    }

    public OrderedDictionary<uint, BuffData> configs = [];

    /// <summary>
    /// The id is only the key and isn't kept in BuffData. A row without game_mode leaves gmode
    /// null, so readers must check for that before they go through the list.
    /// </summary>
    public BuffOutFightConfig() => RegisterTable("BuffOutFightAttr", row => configs[row.UInt("id")] = new()
    {
        type = row.UInt("buff_type"),
        goodsId = row.UInt("buff_goods_id"),
        coefficient = row.UInt("buff_coefficient"),
        bevent = row.UInt("event"),
        gmode = row.Has("game_mode") ? row.UInts("game_mode", '&') : null,
        stype = row.UInt("sub_buff_type"),
        bcontinue = row.UInt("buff_continue"),
        baddup = row.UInt("can_buff_addup"),
    }, TableOptions.NoSurplusCells);

    /// <summary>
    /// An unknown id gives 0, which the caller can't tell from a row whose type is 0.
    /// </summary>
    public uint GetType(uint id) => Find(id)?.type ?? 0;
    public uint GetSType(uint id) => Find(id)?.stype ?? 0;

    BuffData? Find(uint id) => Checked(configs).Find(id, "【配置问题】没有找到对应id:{0}的buff, from 配置文件[BuffOutFightAttr]");
}
