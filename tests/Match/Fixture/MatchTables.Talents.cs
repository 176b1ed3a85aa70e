namespace Courtlark.Match.Tests;

public static partial class MatchTables
{
    /// <summary>What every talent gets that has nothing of its own below: numbers that many kinds read.</summary>
    const string SPECIALS = "2:0.5&16:0.5&17:0.5&18:50%&67:1.5%&73:0.25&75:0.5";
    const string SPECIALS_1 = "2:0.125&67:2%";
    const string CONDITIONS = "2:2&3:3&4:0&5:90&8:0&9:30&11:0.5&12:1&13:3&14:4&15:0.1&16:0.1&17:1&18:1&21:0.25|0.5&22:0.1|0.2&23:2|2&24:1&25:9";

    /// <summary>Feedback that a talent of the kind hands out; the row's id is the kind.</summary>
    static readonly Dictionary<uint, uint> feedback = new()
    {
        [4] = 5,
        [2003] = 10006,
        [2004] = 10000,
        [2006] = 10001,
        [2008] = 10002,
        [2010] = 10003,
        [2014] = 10004,
        [2017] = 10005,
        [2030] = 10007,
        [2047] = 10009,
        [2050] = 10008,
        [2052] = 10010,
        [2060] = 10011,
        [2068] = 10012,
        [2071] = 10013,
        [2072] = 10014,
        [2073] = 10015,
        [2075] = 10016,
        [2076] = 10017,
        [2081] = 10018,
        [2082] = 10019,
        [2083] = 10020,
        [2084] = 10021,
        [2089] = 10022,
        [2090] = 10022,
        [2097] = 10025,
        [2103] = 10026,
        [2104] = 10027,
        [2109] = 10028,
        [2111] = 10029,
        [2114] = 10030,
        [2115] = 10031,
        [2116] = 10032,
        [2118] = 10033,
        [2124] = 10035,
        [2138] = 10036,
        [2144] = 10038,
        [2145] = 10039,
        [2146] = 10040,
        [2200] = 10041,
        [2201] = 10042,
        [2204] = 10044,
        [2211] = 10043,
        [2212] = 10045,
        [2213] = 10046,
    };

    /// <summary>The text or number of condition 10, which means something else in every kind.</summary>
    static readonly Dictionary<uint, string> multCondition = new()
    {
        [2026] = "3000*3001",
        [2049] = "0.01*0.02*0.03",
        [2051] = "0.1*0.2",
        [2072] = "-2*2,5*9",
        [2080] = "3000*3001",
        [2089] = "3000*3001",
        [2102] = "0.5*0.1*0.1",
        [2104] = "3000*3001",
        [2105] = "2*0.1",
        [2110] = "3000*3001",
        [2121] = "80_0.6*50_0.3",
        [2123] = "5_1.25*3_1.5",
        [2128] = "1_2-2-1-1+2-1.5%|1-11-1-2-20*2_2-2-2-3+4-0.25",
        [2129] = "18+50_0.5-80_0.8*3_2-1.5%|-3_2-0.25",
        [2132] = "1.5*1.5",
        [2135] = "1_2-10-1.5%*2_2-10-1",
        [2136] = "11_50_2_0.25*12_50_2_1.5%",
        [2137] = "3000*3001",
        [2139] = "5*6",
        [2140] = "2*3",
        [2144] = "60*3*60*2",
        [2145] = "0.5*0.4",
        [2146] = "60*70",
        [2148] = "3",
        [2200] = "3000*3001",
        [2203] = "5001",
        [2204] = "1_2*4_5",
        [2205] = "3",
        [2206] = "0.2_11*0.4_12*0.6_13*0.8_14*0.9_15",
        [2207] = "30_0.2*10_0.5",
        [2208] = "1*2",
        [2210] = "0.2",
        [2212] = "1",
        [2214] = "0*3",
        [10043] = "3",
    };

    /// <summary>One talent of every kind under the kind's own number, and the second talents that tests need.</summary>
    static string Talents()
    {
        List<string> rows = ["ID\ttype\tfeed_back\toverlying_Count\tfade_condition\tspecial_parameter\tspecial_parameter1\tcondition_parameter"];
        foreach (var kind in Enum.GetValues<SkillBuff.BName>().Distinct().Select(kind => (uint)kind).Where(kind => kind > 3))
        {
            var specials = kind switch
            {
                4 => "95:60&96:5&97:0.5&98:0.5",
                2092 => "201:2083&211:30&212:60",
                2093 => "201:10023&202:10024",
                _ => SPECIALS,
            };
            var conditions = CONDITIONS + (multCondition.TryGetValue(kind, out var mult) ? "&10:" + mult : "")
                + (kind == 2101 ? "&19:5,3000/3001*10,3002" : "");
            rows.Add($"{kind}\t{kind}\t{feedback.GetValueOrDefault(kind)}\t3\t7:1&8:-1&1:-3\t{specials}\t{SPECIALS_1}\t{conditions}");
        }
        rows.Add("3100\t2100\t0\t3\tgood\t2:0.5\t\t");
        rows.Add("3101\t2100\t0\t3\t7:1\t2:0.5\t\t14:abc");
        rows.Add("3041\t2041\t0\t0\t\t2:4\t\t");
        return string.Join("\r\n", rows);
    }
}
