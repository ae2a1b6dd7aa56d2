namespace Kelto.MainScene;

/// <summary>Formats the effects of a reform option: improvements in green, disadvantages in red. More weight is a disadvantage.</summary>
public static class ReformTexts
{
    public const string Better = "#6CFF7E";

    const string Worse = "#FF2931";

    public static readonly SystemText[] StatNames = [SystemText.Hp, SystemText.Attack, SystemText.Defence, SystemText.Weight, SystemText.AtkDistance, SystemText.Critical];

    const int Weight = 3, Critical = 5;

    static readonly System.Text.RegularExpressions.Regex colors = new("</?color[^>]*>");

    /// <summary>Returns the stat bonuses of a reform option, in the order of <see cref="StatNames"/>.</summary>
    public static int[] GetBonuses(ReformContentsPreset? row) => row is null ? new int[6] : [row.hp, row.atk, row.def, row.weight, row.rng, row.cri];

    public static float[] GetBasicStats(Sabrel unit)
        => [Tools.GetBasic_MaxHp(unit), Tools.GetBasic_Atk(unit), Tools.GetBasic_Def(unit), Tools.GetBasic_Weight(unit), Tools.GetBasic_Rng(unit), Tools.GetBasic_Cri(unit)];

    /// <summary>Returns the unit's stats including all bonuses, in the order of <see cref="StatNames"/>.</summary>
    public static float[] GetTotalStats(Sabrel unit)
        => [Tools.GetTotal_MaxHp(unit), Tools.GetTotal_Atk(unit), Tools.GetTotal_Def(unit), Tools.GetTotal_Weight(unit), Tools.GetTotal_Rng(unit), Tools.GetTotal_Cri(unit)];

    /// <summary>Returns the stat bonuses of an option as coloured text. If the option changes no stat, returns its description.</summary>
    public static string GetStatusTotal(ReformContentsPreset row)
        => GetBonuses(row).All(static bonus => bonus == 0) ? $"<color={Better}>{row.tip}</color>"
            : string.Join(" / ", GetBonuses(row).Index().Where(static bonus => bonus.Item != 0).Select(static bonus
                => $"<color={GetColor(bonus.Index, bonus.Item)}>{Tools.GetSystemText(StatNames[bonus.Index])}{FormatStat(bonus.Index, bonus.Item, "+0;-0")}</color>"));

    /// <summary>Returns the text of <see cref="GetStatusTotal"/> without colours, for light backgrounds.</summary>
    public static string GetPlainText(ReformContentsPreset row) => colors.Replace(GetStatusTotal(row), "");

    /// <summary>Formats the current value of a stat and, if it changes, the new value.</summary>
    public static string CombineStatus(int attribute, float basic, int change)
    {
        var now = MathF.Round(basic);
        var text = FormatStat(attribute, now, "0");
        return change == 0 ? text : $"{text}<color={GetColor(attribute, change)}>→{FormatStat(attribute, now + change, "0")}</color>";
    }

    public static bool IsBetter(int attribute, int change) => change > 0 != (attribute == Weight);

    static string GetColor(int attribute, int change) => IsBetter(attribute, change) ? Better : Worse;

    /// <summary>Formats a stat. The critical value is stored in tenths of a percent.</summary>
    public static string FormatStat(int attribute, float value, string format)
        => attribute == Critical ? (value / 10).ToString(format.Replace("0", "0.0"), System.Globalization.CultureInfo.InvariantCulture) + "%" : value.ToString(format);
}
