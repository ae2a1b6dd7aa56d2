using System.ComponentModel;
using System.Globalization;
using System.Reflection;
using System.Text.RegularExpressions;

namespace Kelto;

/// <summary>Helpers of the whole game: its texts and how they are written.</summary>
public static partial class Tools
{
    static readonly string[] sizeUnits = ["byte", "KB", "MB", "GB"];

    public static string GetSystemText(SystemText SystemTextEnum) => SystemTextPreset.Instance.Find((int)SystemTextEnum)?.text ?? "error";

    public static string GetSystemText(Currency i_currency) => GetSystemText(i_currency switch
    {
        Currency.Wood => SystemText.Woods,
        Currency.Metal => SystemText.Metals,
        Currency.AnimalProduct => SystemText.AnimalProduct,
        Currency.Ore => SystemText.Ore,
        Currency.SoulStone => SystemText.SoulStone,
        Currency.Crystal => SystemText.Crystal,
        Currency.KizunaPoint => SystemText.KizunaPoint,
        Currency.FurCoinStandard => SystemText.FurCoinStandard,
        Currency.FurCoinPremium => SystemText.FurCoinPremium,
        Currency.FriendPoint => SystemText.FriendPoint,
        Currency.HonorPoint => SystemText.HonorPoint,
        Currency.GuildPoint => SystemText.GuildPoint,
        Currency.EventPoint => SystemText.EventPoint,
        Currency.DuelPoint => SystemText.DuelPoint,
        Currency.Crystal_Paid => SystemText.Crystal_Paid,
        Currency.Coin => SystemText.Coin,
        Currency.Free => SystemText.Free,
        _ => SystemText.Cash,
    });

    /// <summary>The parts between separators, empty ones too; an empty text is one empty part.</summary>
    public static string[] StringSplit(string? str, params char[] separators) => (str ?? "").Split(separators);

    /// <summary>A value and in brackets what was added to it or taken away, green for the better and red for the worse. To be heavier is worse.</summary>
    public static string CombineDetailText(float originStatus, float totalStatus, bool isWeight)
    {
        var (origin, total) = (MathF.Round(originStatus), MathF.Round(totalStatus));
        if (origin == total) return $"{origin}";
        var color = total > origin != isWeight ? "#6CFF7E" : "#FF2931";
        return $"{origin}<color={color}>({total - origin:+0;-0})</color>";
    }

    /// <summary>Writes the numbers in a text, which are tenths of a percent, as percentages.</summary>
    public static string ReplaceCritcalNumbersWithPercentage(string input)
        => PlainNumber().Replace(input, number => $"{float.Parse(number.ValueSpan, CultureInfo.InvariantCulture) / 10:0.0}%");

    /// <summary>In the largest unit of which there is more than one.</summary>
    public static string FileSizeConvert(float size, string unit)
    {
        for (var i = Array.IndexOf(sizeUnits, unit); i >= 0 && i < sizeUnits.Length - 1 && size > 1024; i++)
            (size, unit) = (size / 1024, sizeUnits[i + 1]);
        return $"{size:0.##}{unit}";
    }

    /// <summary>The first characters of a text, but no half of a tag or of a character at their end.</summary>
    public static string GetBeginning(string text, int length)
    {
        if (length <= 0) return "";
        if (char.IsHighSurrogate(text[length - 1])) length--;
        var tag = text.AsSpan(0, length).LastIndexOf('<');
        return text[..(tag >= 0 && text.IndexOf('>', tag) >= length ? tag : length)];
    }

    /// <summary>The description of each value of an enumeration; its name where it has none.</summary>
    public static string[] GetDescriptionAttributes<T>() where T : struct, Enum
        => Array.ConvertAll(Enum.GetValues<T>(), value
            => typeof(T).GetField($"{value}")!.GetCustomAttribute<DescriptionAttribute>()?.Description ?? $"{value}");

    [GeneratedRegex(@"(?<!<color=#6CFF7E>)\d+(\.\d+)?(?![^<>]*>)")]
    private static partial Regex PlainNumber();
}
