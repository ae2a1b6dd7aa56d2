namespace Kelto.DormScene;

/// <summary>A sign over somebody's head that waits for a tap.</summary>
public sealed class EventBubble : Component
{
    const float Small = 0.1f, Burst = 1.2f, GrowSeconds = 0.3f, BurstSeconds = 0.15f;

    /// <summary>How large it is while the pointer is elsewhere, so that five of them leave the room to be seen.</summary>
    const float Quiet = 0.55f;

    /// <summary>From her head to the pointer: so far it is whole, and so far it is quiet.</summary>
    const float Near = 70, Far = 190;

    /// <summary>What grows and goes; the bubble itself stays over her head.</summary>
    [Authored] public Button sign = null!;

    Transform? head;

    Group Group => field ??= sign.Object.GetOrAdd<Group>();

    /// <summary>What it covers, counted from the middle of the screen.</summary>
    public Rect Area
        => new(new Vector2(Transform.LocalPosition.X, Transform.LocalPosition.Y) + sign.Object.Rect.Rect.Min * Quiet, sign.Object.Rect.Size * Quiet);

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

    /// <summary>Makes room for as long as somebody is busy, or a face or another sign is there already: where many stand together, few are seen, but whole.</summary>
    /// <param name="taken">What it may not cover. It is added to that, unless it steps aside.</param>
    public void StepAside(Predicate<Transform> isBusy, List<Rect> taken)
    {
        // What has gone waits for more room than what stays needs, or it would come and go with every step.
        var share = sign.Object.ActiveSelf ? 0.7f : 0.95f;
        sign.Object.ActiveSelf = !isBusy(head!) && !taken.Exists(other => Vector2.Abs(other.Center - Area.Center) is var way
            && (other.Size + Area.Size) / 2 * share is var room && way.X < room.X && way.Y < room.Y);
        if (sign.Object.ActiveSelf) taken.Add(Area);
    }

    public void Hide() => Object.ActiveSelf = false;

    protected override void OnUpdate()
    {
        var distance = Vector2.Distance(Object.Rect.GetScreenCenter(), Input.Pointer) / Canvas.Above(Transform)!.Root.Scale;
        sign.Transform.Parent!.LocalScale = new Vector3(float.Lerp(1, Quiet, Math.Clamp((distance - Near) / (Far - Near), 0, 1)));
    }
}
