namespace Kelto.BattleScene;

public enum CheerUpBtnState { CanUse, Using, Done }

/// <summary>Button for one cheer, with which the team can support a unit. If the team has fewer cheers than buttons, the remaining buttons are empty.</summary>
public sealed class CheerUpCall : Component
{
    [Authored] public Image icon = null!, chosen = null!;
    [Authored] public Text label = null!;
    [Authored] public ButtonEvent press = null!;

    readonly LatestLoad picture = new();

    public bool IsEmpty { get; private set; }

    public CheerUpBtnState State
    {
        get;
        set
        {
            field = value;
            chosen.Object.ActiveSelf = value == CheerUpBtnState.Using;
            icon.Color = value switch
            {
                CheerUpBtnState.Using => ConstData.CAN_USE_ULTIMATE_COLOR,
                CheerUpBtnState.Done => new Color(0.35f, 0.35f, 0.45f),
                _ => Color.White,
            };
        }
    }

    public void Show(CheerUpSkillPreset? row)
    {
        IsEmpty = row is null;
        label.Value = row?.name ?? "未裝備";
        icon.Object.ActiveSelf = !IsEmpty;
        if (row is not null)
            picture.Run(AddressableTools.LoadAssetSpriteAsync(row.icon), sprite => icon.Sprite = sprite).Forget();
    }
}
