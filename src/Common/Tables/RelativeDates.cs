using System.Globalization;
using System.Text.RegularExpressions;

namespace Kelto;

/// <summary>
/// Replaces dates that are relative to today, so that events never expire. "@(yyyy:MM:dd -7d)" is the date a week ago, "@(MM +1M)" the number of next month.
/// </summary>
public static partial class RelativeDates
{
    public static bool AreIn(string text) => Pattern().IsMatch(text);

    public static string Fill(string text, DateTime today) => Pattern().Replace(text, match =>
    {
        var offset = Parser.ToInt(match.Groups["offset"].Value);
        var date = match.Groups["unit"].Value == "M" ? today.AddMonths(offset) : today.AddDays(offset);
        return date.ToString(match.Groups["format"].Value.Replace(":", @"\:"), CultureInfo.InvariantCulture);
    });

    [GeneratedRegex(@"@\((?<format>[yMd:-]{2,})( (?<offset>[+-]\d+)(?<unit>[dM]))?\)")]
    private static partial Regex Pattern();
}
