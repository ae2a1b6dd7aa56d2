namespace Kelto;

/// <summary>
/// How the work of an effect is shown. <c>orders</c> lists what appears: a change takes the icon, text and colour of its place among
/// <c>up…</c> or <c>down…</c>, a state those among <c>status…</c>.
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

    /// <summary>The conversion of one state into another shows only what comes of it.</summary>
    public UtilityCommandDisplayPreset? GetPool(UtilityCommand utilityCommand)
        => utilityCommand == UtilityCommand.STATUS_CONVERT ? null : pool.GetValueOrDefault(utilityCommand);

    protected override void BuildPool() => pool.Index(Datas, row => row.command);
}
