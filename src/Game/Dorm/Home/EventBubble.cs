namespace Kelto.DormScene;

/// <summary>A sign over somebody's head that waits for a tap.</summary>
public sealed class EventBubble : Component
{
    const float Small = 0.1f, Burst = 1.2f, GrowSeconds = 0.3f, BurstSeconds = 0.15f;

    /// <summary>What grows and goes; the bubble itself stays over her head.</summary>
    [Authored] public Button sign = null!;

    Transform? head;

    Group Group => field ??= sign.Object.GetOrAdd<Group>();

    /// <summary>What it covers, counted from the middle of the screen.</summary>
    public Rect Area => new(new Vector2(Transform.LocalPosition.X, Transform.LocalPosition.Y) + sign.Object.Rect.Rect.Min, sign.Object.Rect.Size);

    /// <param name="tapped">Runs once.</param>
    public void Show(Transform head, Action tapped)
    {
        if (!Core.GetSystem<DormUISystem>()!.AddNeedFollowUI(Object.Rect, head)) return;
        this.head = head;
        Tweens.Stop(sign.Transform);
        Tweens.Stop(Group);
        (Group.Alpha, Group.BlocksHits, sign.Transform.LocalScale) = (1, true, new Vector3(Small));
        sign.Transform.ScaleTo(1, GrowSeconds).With(Ease.OutBack);
        sign.Clicked = () =>
        {
            Group.BlocksHits = false;
            sign.Transform.ScaleTo(Burst, BurstSeconds);
            Group.FadeTo(0, BurstSeconds).Then(Hide);
            tapped();
        };
    }

    /// <summary>Makes room for as long as somebody is busy.</summary>
    public void StepAside(Predicate<Transform> isBusy) => sign.Object.ActiveSelf = head is null || !isBusy(head);

    public void Hide() => Object.ActiveSelf = false;
}
