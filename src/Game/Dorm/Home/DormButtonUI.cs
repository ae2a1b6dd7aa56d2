namespace Kelto.DormScene;

/// <summary>A room as a tally on the beam, with the finest that stands there as its picture, or the place for one more.</summary>
public sealed class DormButtonUI : Component
{
    const float SwingDegrees = 8, SwingSeconds = 0.5f;
    const int Swings = 2;

    [Authored] public Button button = null!;
    [Authored] public Image buttonImage = null!, picture = null!;
    [Authored] public SceneObject lockImage = null!, curDormMark = null!;
    [Authored] public Text buttonText = null!;

    /// <summary>Of a room that is not bought yet, of any other, and of the chosen one.</summary>
    [Authored] public Sprite[] looks = null!;

    readonly Latest icon = new();

    /// <param name="room">Null for one that can be bought.</param>
    /// <param name="isHere">Whether the player has come from there.</param>
    public void SetUpUI(DormData? room, bool isChosen, bool isHere)
    {
        buttonImage.Sprite = looks[room is null ? 0 : isChosen ? 2 : 1];
        buttonText.Value = room is null ? "尚未購買" : room.dormName ?? "";
        (lockImage.ActiveSelf, picture.Object.ActiveSelf, curDormMark.ActiveSelf) = (room is null, room is not null, isHere);
        if (room is null) return;
        var furniture = FurniturePreset.Instance.FindAll([.. room.itemList.Select(static piece => piece.FurnitureID), .. room.Shell]);
        var finest = furniture.MaxBy(static row => row.gorgeous)!;
        icon.Take(finest.LoadFurnitureIcon(), sprite => picture.Sprite = sprite).Forget();
    }

    public void Swing() => Tweens.Value(0, 1, SwingSeconds, share
        => Transform.LocalAngles = new Vector3(0, 0, SwingDegrees * MathF.Sin(share * Swings * MathF.Tau) * (1 - share))).With(Ease.Linear).For(this);
}
