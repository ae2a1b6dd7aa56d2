namespace Kelto.BattleScene;

/// <summary>An icon that rises beside a unit and shows what a status effect does.</summary>
/// <param name="utilityID">ID of the status effect. Icons with the same <paramref name="showOrder"/> are sorted by this number.</param>
public sealed record ShowUtilityData(string showImageName, string showText, string showTextColor, ShowOrder showOrder, int utilityID = 0)
{
    /// <summary>Returns the icons of a status effect from the table <c>UtilityCommandDisplay</c>. The list is empty if the status effect has no icon.</summary>
    public static List<ShowUtilityData> GetIcons(Utility effect)
    {
        if (effect.Preset.icon == "") return [];
        if (effect.Command != UtilityCommand.STATUS_CONVERT) return [.. GetIcons(effect.ID, effect.Command, effect.Number(0), effect.Number(1))];
        return [.. GetIcons(effect.ID, effect.CommandAt(0), effect.Number(2), 0), .. GetIcons(effect.ID, effect.CommandAt(1), -effect.Number(2), 0)];
    }

    static IEnumerable<ShowUtilityData> GetIcons(int id, UtilityCommand command, float percent, float fixedValue)
    {
        if (UtilityCommandDisplayPreset.Instance.GetPool(command) is not { } row) yield break;
        var isRaised = percent > 0 || fixedValue > 0;
        for (var i = 0; i < row.orders.Length; i++)
        {
            var (icons, texts, colors) = row.orders[i] == ShowOrder.AbnormalState ? (row.statusIcons, row.statusTexts, row.statusTextColors)
                : isRaised ? (row.upIcons, row.upTexts, row.upTextColors) : (row.downIcons, row.downTexts, row.downTextColors);
            yield return new ShowUtilityData(icons.ElementAtOrDefault(i) ?? "", texts.ElementAtOrDefault(i) ?? "", colors.ElementAtOrDefault(i) ?? "", row.orders[i], id);
        }
    }
}
