namespace Kelto.DormScene;

/// <summary>Keeps bubbles and signs over what they belong to, and shows others for a time.</summary>
public sealed class DormUISystem : IGameSystem, IUpdatable
{
    static readonly Vector3 small = new(0.1f, 0.1f, 1);
    const float GrowSeconds = 0.3f;

    readonly List<(RectTransform uiRect, Transform target)> needFollowList = [];
    readonly List<(RectTransform uiRect, float endTime, Action? completedAction)> needCountDownList = [];

    /// <summary>
    /// Shows something over an object until that is gone. Whoever hides it earlier ends it, too. It must stand where the middle of its parent is that of
    /// the screen.
    /// </summary>
    /// <returns>False where the object has something over it already.</returns>
    public bool AddNeedFollowUI(RectTransform? rect, Transform? targetTrans)
    {
        // What was hidden in this frame may go to somebody else at once.
        needFollowList.RemoveAll(static shown => !IsShown(shown.uiRect));
        if (rect == null || targetTrans == null || needFollowList.Exists(shown => shown.target == targetTrans)) return false;
        rect.Object.ActiveSelf = true;
        needFollowList.Add((rect, targetTrans));
        Place(rect, targetTrans);
        return true;
    }

    /// <summary>Lets something pop up for some seconds. Whoever hides it earlier ends it without the action.</summary>
    /// <returns>False where it is shown already.</returns>
    public bool AddNeedCountDownUI(RectTransform? rect, float timeShow, Action? action)
    {
        if (timeShow <= 0 || rect == null || needCountDownList.Exists(shown => shown.uiRect == rect)) return false;
        Tweens.Stop(rect);
        (rect.Object.ActiveSelf, rect.LocalScale) = (true, small);
        rect.ScaleTo(1, GrowSeconds).With(Ease.OutBack);
        needCountDownList.Add((rect, Clock.Time + timeShow, action));
        return true;
    }

    public void Update()
    {
        needFollowList.RemoveAll(static shown => !Follow(shown.uiRect, shown.target));
        // What is done then may show something else.
        var over = needCountDownList.FindAll(static shown => !IsShown(shown.uiRect) || Clock.Time > shown.endTime);
        needCountDownList.RemoveAll(over.Contains);
        foreach (var (rect, _, action) in over.Where(static shown => IsShown(shown.uiRect)))
        {
            action?.Invoke();
            rect.ScaleTo(small, GrowSeconds).Then(() => rect.Object.ActiveSelf = false);
        }
    }

    static bool IsShown(RectTransform rect) => rect != null && rect.Object.ActiveSelf;

    static bool Follow(RectTransform rect, Transform target)
    {
        if (!IsShown(rect)) return false;
        var isThere = target != null && target.Object.ActiveInHierarchy;
        if (isThere) Place(rect, target!);
        else rect.Object.ActiveSelf = false;
        return isThere;
    }

    static void Place(RectTransform rect, Transform target) => rect.LocalPosition = Rooms.WorldToScreenPoint(target.Position);
}
