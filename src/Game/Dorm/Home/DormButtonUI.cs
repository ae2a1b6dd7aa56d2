namespace Kelto.DormScene;

/// <summary>A room in the list of rooms, with the icon of its most beautiful furniture. It can also stand for a room that the player can buy.</summary>
public sealed class DormButtonUI : Component
{
    const float SwingDegrees = 8, SwingSeconds = 0.5f;
    const int Swings = 2;

    [Authored] public Button button = null!;
    [Authored] public Image buttonImage = null!, picture = null!;
    [Authored] public SceneObject lockImage = null!, curDormMark = null!;
    [Authored] public Text buttonText = null!;

    /// <summary>Button images for a room that the player can buy, for an unselected room and for the selected room.</summary>
    [Authored] public Sprite[] buttonSprites = null!;

    readonly LatestLoad icon = new();

    /// <summary>Shows a room on this button.</summary>
    /// <param name="room">Room to show; null for a room that the player can buy.</param>
    /// <param name="isChosen">True for the selected room.</param>
    /// <param name="isHere">True for the room that opens when the player leaves this screen.</param>
    public void SetUpUI(DormData? room, bool isChosen, bool isHere)
    {
        buttonImage.Sprite = buttonSprites[room is null ? 0 : isChosen ? 2 : 1];
        buttonText.Value = room is null ? "尚未購買" : room.dormName ?? "";
        (lockImage.ActiveSelf, picture.Object.ActiveSelf, curDormMark.ActiveSelf) = (room is null, room is not null, isHere);
        if (room is null) return;
        var furniture = FurniturePreset.Instance.FindAll([.. room.itemList.Select(static item => item.FurnitureID), .. room.Shell]);
        var mostBeautiful = furniture.MaxBy(static row => row.gorgeous)!;
        icon.Run(mostBeautiful.LoadFurnitureIcon(), sprite => picture.Sprite = sprite).Forget();
    }

    public void Swing() => Tweens.Value(0, 1, SwingSeconds, progress
        => Transform.LocalAngles = new Vector3(0, 0, SwingDegrees * MathF.Sin(progress * Swings * MathF.Tau) * (1 - progress))).With(Ease.Linear).For(this);
}
