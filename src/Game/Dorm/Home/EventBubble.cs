namespace Kelto.DormScene;

/// <summary>Bubble above a character's head. The player can tap it.</summary>
public sealed class EventBubble : Component
{
    const float InitialScale = 0.1f, TappedScale = 1.2f, GrowSeconds = 0.3f, BurstSeconds = 0.15f;

    /// <summary>Scale of the bubble while the pointer is far away, so that it hides less of the room.</summary>
    const float SmallScale = 0.55f;

    /// <summary>Distance between pointer and bubble, in UI units, up to which the bubble has its full size.</summary>
    const float FullSizeDistance = 70;

    /// <summary>Distance between pointer and bubble, in UI units, from which the bubble has its smallest size.</summary>
    const float SmallSizeDistance = 190;

    /// <summary>The visible part of the bubble, which is scaled and faded. This object itself stays at the head.</summary>
    [Authored] public Button sign = null!;

    Transform? head;

    Group Group => field ??= sign.Object.GetOrAdd<Group>();

    /// <summary>Area that the small bubble covers, in UI units from the center of the screen.</summary>
    public Rect Area
        => new(new Vector2(Transform.LocalPosition.X, Transform.LocalPosition.Y) + sign.Object.Rect.Rect.Min * SmallScale, sign.Object.Rect.Size * SmallScale);

    /// <summary>Shows the bubble above a character's head.</summary>
    /// <param name="tapped">Runs when the player taps the bubble, which then disappears.</param>
    public void Show(Transform head, Action tapped)
    {
        if (!Core.GetSystem<DormUISystem>()!.AddNeedFollowUI(Object.Rect, head)) return;
        this.head = head;
        Tweens.Stop(sign.Transform);
        Tweens.Stop(Group);
        (Group.Alpha, Group.BlocksHits, sign.Transform.LocalScale) = (1, true, new Vector3(InitialScale));
        sign.Transform.ScaleTo(1, GrowSeconds).With(Ease.OutBack);
        sign.Clicked = () =>
        {
            Group.BlocksHits = false;
            sign.Transform.ScaleTo(TappedScale, BurstSeconds);
            Group.FadeTo(0, BurstSeconds).Then(Hide);
            tapped();
        };
    }

    /// <summary>Hides the bubble while its character is busy, or while the bubble would overlap a face or another bubble. Shows it again afterwards.</summary>
    /// <param name="takenAreas">Areas that the bubble must not overlap. If the bubble is visible, its own area is added.</param>
    public void UpdateVisibility(Predicate<Transform> isBusy, List<Rect> takenAreas)
    {
        // A hidden bubble needs more free space to appear than a visible one needs to stay. This prevents flickering while the character walks.
        var overlapFactor = sign.Object.ActiveSelf ? 0.7f : 0.95f;
        sign.Object.ActiveSelf = !isBusy(head!) && !takenAreas.Exists(other => Vector2.Abs(other.Center - Area.Center) is var distance
            && (other.Size + Area.Size) / 2 * overlapFactor is var minimum && distance.X < minimum.X && distance.Y < minimum.Y);
        if (sign.Object.ActiveSelf) takenAreas.Add(Area);
    }

    public void Hide() => Object.ActiveSelf = false;

    protected override void OnUpdate()
    {
        var distance = Vector2.Distance(Object.Rect.GetScreenCenter(), Input.Pointer) / Canvas.Above(Transform)!.Root.Scale;
        sign.Transform.Parent!.LocalScale = new Vector3(float.Lerp(1, SmallScale, Math.Clamp((distance - FullSizeDistance) / (SmallSizeDistance - FullSizeDistance), 0, 1)));
    }
}
