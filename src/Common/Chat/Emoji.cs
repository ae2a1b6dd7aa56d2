/*
 * Tests whether a text contains at least one emoji. The text is split into whole code points, and
 * each position is checked for a single sign, a keycap or a flag, until one matches. Both tables
 * are parsed once, when the class is first used, and are only read afterwards.
 */
using System.Globalization;
using System.Text;

namespace Kelto;

/// <summary>Finds emoji in texts, according to Unicode 13.1.</summary>
static class Emoji
{
    /// <summary>
    /// Flags are written as two regional letters. Keycaps end with U+20E3, which may follow the
    /// variation selector U+FE0F.
    /// </summary>
    const int FirstLetter = 0x1F1E6, LastLetter = 0x1F1FF, Keycap = 0x20E3, Variation = 0xFE0F;

    // Ranges of characters that are emoji on their own. Digits, "#", "*" and the letters of flags are only emoji in combinations.
    static readonly (int First, int Last)[] signs = """
        A9 AE 203C 2049 2122 2139 2194-2199 21A9-21AA 231A-231B 2328 23CF 23E9-23F3 23F8-23FA 24C2 25AA-25AB 25B6 25C0
        25FB-25FE 2600-2604 260E 2611 2614-2615 2618 261D 2620 2622-2623 2626 262A 262E-262F 2638-263A 2640 2642 2648-2653
        265F-2660 2663 2665-2666 2668 267B 267E-267F 2692-2697 2699 269B-269C 26A0-26A1 26A7 26AA-26AB 26B0-26B1 26BD-26BE
        26C4-26C5 26C8 26CE-26CF 26D1 26D3-26D4 26E9-26EA 26F0-26F5 26F7-26FA 26FD 2702 2705 2708-270D 270F 2712 2714 2716
        271D 2721 2728 2733-2734 2744 2747 274C 274E 2753-2755 2757 2763-2764 2795-2797 27A1 27B0 27BF 2934-2935 2B05-2B07
        2B1B-2B1C 2B50 2B55 3030 303D 3297 3299 1F004 1F0CF 1F170-1F171 1F17E-1F17F 1F18E 1F191-1F19A 1F201-1F202 1F21A 1F22F
        1F232-1F23A 1F250-1F251 1F300-1F321 1F324-1F393 1F396-1F397 1F399-1F39B 1F39E-1F3F0 1F3F3-1F3F5 1F3F7-1F4FD 1F4FF-1F53D
        1F549-1F54E 1F550-1F567 1F56F-1F570 1F573-1F57A 1F587 1F58A-1F58D 1F590 1F595-1F596 1F5A4-1F5A5 1F5A8 1F5B1-1F5B2 1F5BC
        1F5C2-1F5C4 1F5D1-1F5D3 1F5DC-1F5DE 1F5E1 1F5E3 1F5E8 1F5EF 1F5F3 1F5FA-1F64F 1F680-1F6C5 1F6CB-1F6D2 1F6D5-1F6D7
        1F6E0-1F6E5 1F6E9 1F6EB-1F6EC 1F6F0 1F6F3-1F6FC 1F7E0-1F7EB 1F90C-1F93A 1F93C-1F945 1F947-1F978 1F97A-1F9CB 1F9CD-1F9FF
        1FA70-1FA74 1FA78-1FA7A 1FA80-1FA86 1FA90-1FAA8 1FAB0-1FAB6 1FAC0-1FAC2 1FAD0-1FAD6
        """.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries).Select(ParseRange).ToArray();

    /// <summary>
    /// Pairs must be upper case, because Letter returns A to Z and the set compares exactly.
    /// </summary>
    static readonly HashSet<string> flags = """
        AC AD AE AF AG AI AL AM AO AQ AR AS AT AU AW AX AZ BA BB BD BE BF BG BH BI BJ BL BM BN BO BQ BR BS BT BV BW BY BZ CA CC CD CF
        CG CH CI CK CL CM CN CO CP CR CU CV CW CX CY CZ DE DG DJ DK DM DO DZ EA EC EE EG EH ER ES ET EU FI FJ FK FM FO FR GA GB GD GE
        GF GG GH GI GL GM GN GP GQ GR GS GT GU GW GY HK HM HN HR HT HU IC ID IE IL IM IN IO IQ IR IS IT JE JM JO JP KE KG KH KI KM KN
        KP KR KW KY KZ LA LB LC LI LK LR LS LT LU LV LY MA MC MD ME MF MG MH MK ML MM MN MO MP MQ MR MS MT MU MV MW MX MY MZ NA NC NE
        NF NG NI NL NO NP NR NU NZ OM PA PE PF PG PH PK PL PM PN PR PS PT PW PY QA RE RO RS RU RW SA SB SC SD SE SG SH SI SJ SK SL SM
        SN SO SR SS ST SV SX SY SZ TA TC TD TF TG TH TJ TK TL TM TN TO TR TT TV TW TZ UA UG UM UN US UY UZ VA VC VE VG VI VN VU WF WS
        XK YE YT ZA ZM ZW
        """.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries).ToHashSet();

    public static bool IsIn(string text)
    {
        // Most emoji take two chars, so runes are compared instead. This local array hides the
        // table of the same name, which IsSign still uses.
        var signs = text.EnumerateRunes().Select(rune => rune.Value).ToArray();
        for (var i = 0; i < signs.Length; i++)
            if (IsSign(signs[i]) || IsKeycap(signs.AsSpan(i)) || IsFlag(signs.AsSpan(i)))
                return true;
        return false;
    }

    /// <summary>
    /// Both ends of a range belong to it, and the order of the ranges does not matter.
    /// </summary>
    static bool IsSign(int sign) => Array.Exists(signs, range => range.First <= sign && sign <= range.Last);

    /// <summary>
    /// The span must not be empty. The "or" patterns bind tighter than &amp;&amp;, so a plain digit
    /// without a following keycap mark does not match.
    /// </summary>
    static bool IsKeycap(ReadOnlySpan<int> from)
        => from[0] is >= '0' and <= '9' or '#' or '*' && from[1..] is [Keycap, ..] or [Variation, Keycap, ..];

    /// <summary>
    /// Two letters alone are not enough, their pair must be listed: 1F1E9 1F1EA becomes "DE", which
    /// is.
    /// </summary>
    static bool IsFlag(ReadOnlySpan<int> from)
        => from is [>= FirstLetter and <= LastLetter, >= FirstLetter and <= LastLetter, ..] && flags.Contains($"{Letter(from[0])}{Letter(from[1])}");

    /// <summary>
    /// Valid only from FirstLetter to LastLetter; 1F1E9 is 3 after FirstLetter and gives D.
    /// </summary>
    static char Letter(int sign) => (char)('A' + sign - FirstLetter);

    static (int First, int Last) ParseRange(string text)
    {
        // "2194-2199" gives both ends. "A9" has one part, which is first and last, so the range
        // holds one sign.
        var ends = text.Split('-').Select(end => int.Parse(end, NumberStyles.HexNumber)).ToArray();
        return (ends[0], ends[^1]);
    }
}
