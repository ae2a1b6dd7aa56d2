namespace Kelto.DormScene;

/// <summary>Keeps UI elements above objects in the room, and shows other elements for a limited time.</summary>
public sealed class DormUISystem : IGameSystem, IUpdatable
{
    static readonly Vector3 startScale = new(0.1f, 0.1f, 1);
    const float GrowDuration = 0.3f;

    readonly List<(RectTransform uiRect, Transform target)> needFollowList = [];
    readonly List<(RectTransform uiRect, float endTime, Action? completedAction)> needCountDownList = [];

    /// <summary>Shows a UI element above an object until either of them is hidden. The element's parent must be centered on the screen.</summary>
    /// <returns>False if the object already has such an element.</returns>
    public bool AddNeedFollowUI(RectTransform? rect, Transform? targetTrans)
    {
        // Remove elements that were hidden in this frame, so that another object can use them.
        needFollowList.RemoveAll(static follower => !IsVisible(follower.uiRect));
        if (!rect.Exists() || !targetTrans.Exists() || needFollowList.Exists(follower => follower.target == targetTrans)) return false;
        rect.Object.ActiveSelf = true;
        needFollowList.Add((rect, targetTrans));
        MoveToTarget(rect, targetTrans);
        return true;
    }

    /// <summary>
    /// Shows a UI element for a limited time, and then runs <paramref name="action"/>. If the element is hidden earlier, the action does not run.
    /// </summary>
    /// <param name="timeShow">Time for which the element is visible, in seconds.</param>
    /// <returns>False if the element is already visible.</returns>
    public bool AddNeedCountDownUI(RectTransform? rect, float timeShow, Action? action)
    {
        if (timeShow <= 0 || !rect.Exists() || needCountDownList.Exists(timedElement => timedElement.uiRect == rect)) return false;
        Tweens.Stop(rect);
        (rect.Object.ActiveSelf, rect.LocalScale) = (true, startScale);
        rect.ScaleTo(1, GrowDuration).With(Ease.OutBack);
        needCountDownList.Add((rect, Clock.Time + timeShow, action));
        return true;
    }

    public void Update()
    {
        needFollowList.RemoveAll(static follower => !TryFollow(follower.uiRect, follower.target));
        // Remove the expired elements before their actions run, because an action may show another element.
        var expired = needCountDownList.FindAll(static timedElement => !IsVisible(timedElement.uiRect) || Clock.Time > timedElement.endTime);
        needCountDownList.RemoveAll(expired.Contains);
        foreach (var (rect, _, action) in expired.Where(static timedElement => IsVisible(timedElement.uiRect)))
        {
            action?.Invoke();
            rect.ScaleTo(startScale, GrowDuration).Then(() => rect.Object.ActiveSelf = false);
        }
    }

    static bool IsVisible(RectTransform rect) => rect.Exists() && rect.Object.ActiveSelf;

    static bool TryFollow(RectTransform rect, Transform target)
    {
        if (!IsVisible(rect)) return false;
        var isThere = target.Exists() && target.Object.ActiveInHierarchy;
        if (isThere) MoveToTarget(rect, target!);
        else rect.Object.ActiveSelf = false;
        return isThere;
    }

    static void MoveToTarget(RectTransform rect, Transform target) => rect.LocalPosition = Rooms.WorldToScreenPoint(target.Position);
}
