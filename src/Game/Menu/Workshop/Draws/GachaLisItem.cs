using Kelto.Networking;

namespace Kelto.MainScene;

/// <summary>Row of a workshop draw in the list of all draws, with its banner, name and remaining time.</summary>
public sealed class GachaLisItem : Component
{
    [Authored] public Image picture = null!, accessoryIcon = null!;
    [Authored] public Text nameText = null!, timeText = null!;

    /// <summary>Badge for a workshop draw that costs nothing now.</summary>
    [Authored] public SceneObject freeMark = null!;
    [Authored] public SceneObject chosenMark = null!;

    /// <summary>The workshop draw with the player's progress, as the server sent it.</summary>
    public GachaList draw { get; private set; } = new();

    public void Show(GachaList offered, ForgingTypeData? type, Sprite? banner, Sprite? accessorySprite)
    {
        draw = offered;
        (picture.Sprite, accessoryIcon.Sprite, accessoryIcon.Object.ActiveSelf) = (banner, accessorySprite, accessorySprite is not null);
        nameText.Value = type?.name ?? "";
        timeText.Value = type is null or { endDate: "" } ? "" : ForgingUIControl.GetCountDownDayText(TimeWindow.Parse(type.endDate));
        freeMark.ActiveSelf = type?.IsOpen == true && draw.freeCount + draw.freeMultiCount > 0;
    }

    public void SetChosen(bool isChosen) => chosenMark.ActiveSelf = isChosen;
}
