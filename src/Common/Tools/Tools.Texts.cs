using System.ComponentModel;
using System.Globalization;
using System.Reflection;
using System.Text.RegularExpressions;

namespace Kelto;

/// <summary>Formats and splits texts.</summary>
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

    /// <summary>Splits a text at the separators, and keeps empty parts. An empty text has one empty part.</summary>
    public static string[] StringSplit(string? str, params char[] separators) => (str ?? "").Split(separators);

    /// <summary>Returns a value with its change in brackets: green if it is better, red if it is worse. A higher weight is worse.</summary>
    public static string CombineDetailText(float originStatus, float totalStatus, bool isWeight)
    {
        var (origin, total) = (MathF.Round(originStatus), MathF.Round(totalStatus));
        if (origin == total) return $"{origin}";
        var color = total > origin != isWeight ? "#6CFF7E" : "#FF2931";
        return $"{origin}<color={color}>({total - origin:+0;-0})</color>";
    }

    /// <summary>Converts all numbers in a text from tenths of a percent to percentages: "125" becomes "12.5%".</summary>
    public static string ReplaceCritcalNumbersWithPercentage(string input)
        => PlainNumber().Replace(input, number => $"{float.Parse(number.ValueSpan, CultureInfo.InvariantCulture) / 10:0.0}%");

    /// <summary>Converts a file size to a larger unit as long as the number exceeds 1024, for example from KB to MB.</summary>
    public static string FileSizeConvert(float size, string unit)
    {
        for (var i = Array.IndexOf(sizeUnits, unit); i >= 0 && i < sizeUnits.Length - 1 && size > 1024; i++)
            (size, unit) = (size / 1024, sizeUnits[i + 1]);
        return $"{size:0.##}{unit}";
    }

    /// <summary>Returns the first characters of a text. Never ends within a tag or between the two code units of a character.</summary>
    public static string GetBeginning(string text, int length)
    {
        if (length <= 0) return "";
        if (char.IsHighSurrogate(text[length - 1])) length--;
        var tag = text.AsSpan(0, length).LastIndexOf('<');
        return text[..(tag >= 0 && text.IndexOf('>', tag) >= length ? tag : length)];
    }

    /// <summary>Returns the description of each value of an enum, or its name if it has none.</summary>
    public static string[] GetDescriptionAttributes<T>() where T : struct, Enum
        => Array.ConvertAll(Enum.GetValues<T>(), value
            => typeof(T).GetField($"{value}")!.GetCustomAttribute<DescriptionAttribute>()?.Description ?? $"{value}");

    [GeneratedRegex(@"(?<!<color=#6CFF7E>)\d+(\.\d+)?(?![^<>]*>)")]
    private static partial Regex PlainNumber();
}
