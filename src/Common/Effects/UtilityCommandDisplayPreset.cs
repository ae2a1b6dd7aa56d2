namespace Kelto;

/// <summary>
/// Table of the icons, texts and colors that show the result of an effect. Each entry of <c>orders</c> says whether a changed attribute or a state is shown.
/// Its icon, text and color are at the same position of the lists <c>up…</c> (increased attribute), <c>down…</c> (decreased attribute) or <c>status…</c>
/// (state).
/// </summary>
[LoadedAt(LoadTime.Login)]
public class UtilityCommandDisplayPreset : Preset<UtilityCommandDisplayPreset>
{
    static readonly Dictionary<UtilityCommand, UtilityCommandDisplayPreset> pool = [];

    public UtilityCommand command;
    public string[] upIcons = [], upTexts = [], upTextColors = [];
    public string[] downIcons = [], downTexts = [], downTextColors = [];
    public string[] statusIcons = [], statusTexts = [], statusTextColors = [];
    public ShowOrder[] orders = [];

    /// <summary>Returns the row of a command. Null for <see cref="UtilityCommand.STATUS_CONVERT"/>, because only the new state is shown.</summary>
    public UtilityCommandDisplayPreset? GetPool(UtilityCommand utilityCommand)
        => utilityCommand == UtilityCommand.STATUS_CONVERT ? null : pool.GetValueOrDefault(utilityCommand);

    protected override void BuildPool() => pool.Index(Datas, row => row.command);
}
