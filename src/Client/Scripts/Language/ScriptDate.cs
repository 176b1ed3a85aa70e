using System.Globalization;
using System.Text.RegularExpressions;

namespace Courtlark.Client;

/// <summary>os.date as Lua 5.1 has it: by the rules of C's strftime, in English.</summary>
static partial class ScriptDate
{
    /// <param name="format">With "!" before it the date is in universal time; "*t" asks for a table.</param>
    /// <param name="time">Seconds since 1970.</param>
    public static Lua.LuaValue Format(string format, double time)
    {
        if (!(time >= DateTimeOffset.MinValue.ToUnixTimeSeconds() && time <= DateTimeOffset.MaxValue.ToUnixTimeSeconds()))
            return default;
        var universal = format.StartsWith('!');
        var zone = universal ? TimeZoneInfo.Utc : TimeZoneInfo.Local;
        var date = TimeZoneInfo.ConvertTime(DateTimeOffset.FromUnixTimeSeconds((long)time), zone);
        format = universal ? format[1..] : format;
        return format == "*t" ? Fields(date, zone) : Write(format, date, zone);
    }

    static Lua.LuaTable Fields(DateTimeOffset date, TimeZoneInfo zone) => new()
    {
        ["year"] = date.Year,
        ["month"] = date.Month,
        ["day"] = date.Day,
        ["hour"] = date.Hour,
        ["min"] = date.Minute,
        ["sec"] = date.Second,
        ["wday"] = (int)date.DayOfWeek + 1,
        ["yday"] = date.DayOfYear,
        ["isdst"] = zone.IsDaylightSavingTime(date),
    };

    [GeneratedRegex("%(.)", RegexOptions.Singleline)]
    private static partial Regex Conversion();

    static string Write(string format, DateTimeOffset date, TimeZoneInfo zone) => Conversion().Replace(format, conversion =>
    {
        var (weekday, hour) = ((int)date.DayOfWeek, (date.Hour + 11) % 12 + 1);
        return conversion.Value[1] switch
        {
            'a' => Name("ddd"),
            'A' => Name("dddd"),
            'b' or 'h' => Name("MMM"),
            'B' => Name("MMMM"),
            'c' => Write("%a %b %e %T %Y", date, zone),
            'C' => $"{date.Year / 100:00}",
            'd' => $"{date.Day:00}",
            'D' or 'x' => Write("%m/%d/%y", date, zone),
            'e' => $"{date.Day,2}",
            'F' => Write("%Y-%m-%d", date, zone),
            'g' => $"{ISOWeek.GetYear(date.DateTime) % 100:00}",
            'G' => $"{ISOWeek.GetYear(date.DateTime)}",
            'H' => $"{date.Hour:00}",
            'I' => $"{hour:00}",
            'j' => $"{date.DayOfYear:000}",
            'k' => $"{date.Hour,2}",
            'l' => $"{hour,2}",
            'm' => $"{date.Month:00}",
            'M' => $"{date.Minute:00}",
            'n' => "\n",
            'p' => date.Hour < 12 ? "AM" : "PM",
            'P' => date.Hour < 12 ? "am" : "pm",
            'r' => Write("%I:%M:%S %p", date, zone),
            'R' => Write("%H:%M", date, zone),
            's' => $"{date.ToUnixTimeSeconds()}",
            'S' => $"{date.Second:00}",
            't' => "\t",
            'T' or 'X' => Write("%H:%M:%S", date, zone),
            'u' => $"{(weekday + 6) % 7 + 1}",
            // Weeks that begin on a Sunday or a Monday; before the first such day it is week 0.
            'U' => $"{(date.DayOfYear + 6 - weekday) / 7:00}",
            'W' => $"{(date.DayOfYear + 6 - (weekday + 6) % 7) / 7:00}",
            'V' => $"{ISOWeek.GetWeekOfYear(date.DateTime):00}",
            'w' => $"{weekday}",
            'y' => $"{date.Year % 100:00}",
            'Y' => $"{date.Year}",
            'z' => $"{(date.Offset < TimeSpan.Zero ? '-' : '+')}{date.Offset:hhmm}",
            'Z' => zone == TimeZoneInfo.Utc ? "GMT" : zone.IsDaylightSavingTime(date) ? zone.DaylightName : zone.StandardName,
            '%' => "%",
            _ => conversion.Value,
        };

        string Name(string part) => date.ToString(part, CultureInfo.InvariantCulture);
    });
}
