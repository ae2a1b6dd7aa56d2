/*
 * Fills one row of the effects page from a status effect; BattleInfoBox copies the row as a
 * template and calls Show for each effect that has an icon.
 */
namespace Kelto.BattleScene;

/// <summary>A status effect with its description and remaining time.</summary>
public sealed class BattleInfoUIBuffSection : Component
{
    static readonly Color positiveColor = new(0.87f, 0.93f, 0.89f), negativeColor = new(0.97f, 0.86f, 0.82f);

    [Authored] public Image ImgIcon = null!, ground = null!;
    [Authored] public Text TextDescripiton = null!, TextDuration = null!;

    readonly LatestLoad icon = new();

    public void Show(Utility buff)
    {
        TextDescripiton.Value = buff.Preset.tip;
        // Only negative effects get the reddish ground; any other state counts as positive.
        ground.Color = buff.State == UtilityState.Negative ? negativeColor : positiveColor;
        var number = $"<color=#C8442F>{buff.Duration}</color>";
        // Effects that last until the battle ends show no number, and an unknown timing shows the
        // bare number.
        TextDuration.Value = buff.UpdateTiming switch
        {
            BuffUpdateTiming.UnitTurn => string.Format(Tools.GetSystemText(SystemText.ActionsLeft), number),
            BuffUpdateTiming.RoundTurn => string.Format(Tools.GetSystemText(SystemText.RoundsLeft), number),
            BuffUpdateTiming.Active => $"{number} {Tools.GetSystemText(SystemText.TimesLeft)}",
            BuffUpdateTiming.Forever => Tools.GetSystemText(SystemText.UntilBattleEnds),
            _ => number,
        };
        // Show does not wait for the picture, so the texts appear first.
        icon.Run(AddressableTools.LoadAssetSpriteAsync(buff.Preset.icon), sprite => ImgIcon.Sprite = sprite).Forget();
    }
}
