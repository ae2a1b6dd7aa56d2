namespace Kelto.DormScene;

/// <summary>Sign with the name of the room and the beauty of its current layout.</summary>
public sealed class RoomSign : Component
{
    const float CountSeconds = 0.3f;

    [Authored] public SceneObject defaultStar = null!;
    [Authored] public Text dormNameText = null!, gorgeousText = null!;

    int displayedBeauty = -1;

    /// <summary>Updates the sign. The beauty value does not change while the player moves furniture.</summary>
    public void Refresh()
    {
        var placement = Core.GetSystem<PlacementSystem>()!;
        defaultStar.ActiveSelf = Rooms.CurrentDorm.dormID == Rooms.DormCollection.DefaultDormID;
        dormNameText.Value = Rooms.CurrentDorm.dormName ?? "";
        if (placement.MovingItem is not null && displayedBeauty >= 0) return;
        var beauty = placement.GetGorgeous();
        if (beauty == displayedBeauty) return;
        gorgeousText.CountTo(Math.Max(displayedBeauty, 0), beauty, displayedBeauty < 0 ? 0 : CountSeconds);
        displayedBeauty = beauty;
    }
}
