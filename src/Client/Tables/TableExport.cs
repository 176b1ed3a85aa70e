namespace Courtlark.Client;

/// <summary>Hands the rows of a table to scripts.</summary>
static class TableExport
{
    /// <summary>An array of one Lua table for each row. A table without rows is a mistake in the content: it is logged, and scripts get nil.</summary>
    public static LuaTable? ToLuaArray<T>(ICollection<T> rows, string whenEmpty = "【配置问题】配置文件")
    {
        if (rows.Count > 0)
            return LuaTool.toLuaToTable(rows.ToList());
        Log.Error(whenEmpty);
        return null;
    }
}
