using Kelto.BattleScene;
using Kelto.DormScene;

namespace Kelto;

/// <summary>
/// The banner stands beside what it speaks of, which has a frame of light. Where there is nothing to point at, it hangs at the upper edge; in a battle always,
/// in place of what the player is told there else, for on both sides are those who fight.
/// </summary>
public sealed class TutorialTipShowUI : UIView<TutorialTipShowUIControl>
{
    /// <summary>The lamp has its place beside the text.</summary>
    const float LampWidth = 200;
    const float FrameWidth = 52, Distance = 84, Overlap = 150, Margin = 24, BreathSeconds = 0.8f, BelowEdge = 90, Furthest = 360;

    [Authored] public Text m_contentText = null!;
    [Authored] public RectTransform m_bgRect = null!;

    /// <summary>Lies round the target.</summary>
    [Authored] public Image m_frame = null!;

    /// <summary>Leads from the banner to it.</summary>
    [Authored] public RectTransform m_point = null!;

    string[] targets = [];
    Vector3 home;

    /// <summary>What it takes of the screen.</summary>
    public Rect Banner => m_bgRect.OnScreen();

    public override void Initialize(SceneObject? setRootUI, TutorialTipShowUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        home = m_bgRect.LocalPosition;
        m_frame.ColorTo(Color.White with { A = 0.6f }, BreathSeconds).Repeat(backAndForth: true);
    }

    /// <param name="i_targets">The objects that the player is to use. The first that she can tap now counts.</param>
    public void SetText(string i_text, string[] i_targets)
    {
        m_contentText.Value = i_text;
        m_bgRect.Width = m_contentText.WishedWidth + LampWidth;
        targets = i_targets;
        Point();
    }

    protected override void OnUpdate() => Point();

    /// <summary>
    /// The banner waits while something else lies over all that it speaks of, such as the gifts of the day, and while a companion, or what is told of a fighter,
    /// stands where it would hang.
    /// </summary>
    void Point()
    {
        var present = targets.Select(Scenes.FindObject).OfType<SceneObject>().ToList();
        var seen = present.FindAll(IsOnTop);
        var target = seen.Find(static found => found.Get<Control>() is not { IsUsable: false });
        var isOfPlace = targets.Length == 0 || BattleManager.GetInstance() is not null;
        var isInTheWay = Core.GetUI<BattleInfoUI>() is { IsVisible: true } || DormManager.GetInstance()?.interactUI.CurrentCharacter is not null;
        m_bgRect.Object.ActiveSelf = seen.Count > 0 || (isOfPlace && present.Count == 0 && !isInTheWay);
        PointAt(target?.Rect);
    }

    /// <summary>What is a part of a button is touched with it.</summary>
    static bool IsOnTop(SceneObject target)
        => Hits.First(target.Rect.MiddleOnScreen())?.Transform is { } hit && (hit.IsBelow(target.Transform) || target.Transform.IsBelow(hit));

    void PointAt(RectTransform? target)
    {
        var isFight = BattleManager.GetInstance() is not null;
        m_frame.Object.ActiveSelf = target is not null;
        m_point.Object.ActiveSelf = false;
        var screen = (RectTransform)Transform;
        if (target is null || isFight) m_bgRect.LocalPosition = isFight ? home with { Y = screen.Height / 2 - BelowEdge } : home;
        if (target is null) return;

        var area = AreaOf(target);
        var (min, max) = (PlaceOf(area.Min), PlaceOf(area.Max));
        var (middle, size) = ((min + max) / 2, max - min + new Vector2(FrameWidth));
        m_frame.Rect.LocalPosition = new Vector3(middle, 0);
        m_frame.Rect.Size = size;
        if (isFight) return;

        // Towards the middle of the screen there is always room. Where other buttons stand beside the target, the banner hangs beyond them.
        var highest = (screen.Height - m_bgRect.Height) / 2 - Margin;
        var (side, inward) = (middle.Y < 0 ? 1 : -1, middle.X < 0 ? 1 : -1);
        var corner = middle.X + inward * (size.X / 2 - MathF.Min(size.X, Overlap));
        var edge = middle.Y + side * size.Y / 2;
        var beside = edge + side * Distance;
        var others = OthersBeside(target);
        var away = 0f;
        Hang();
        while (away < Furthest && others.Exists(other => other.Touches(Banner)))
        {
            away += Margin;
            Hang();
        }
        m_point.Object.ActiveSelf = away == 0 && MathF.Abs(beside) <= highest;
        m_point.LocalPosition = new Vector3(corner + inward * MathF.Min(size.X, Overlap) / 2, edge + side * (Distance - m_bgRect.Height / 2 + 2), 0);
        m_point.LocalScale = new Vector3(1, side, 1);

        void Hang() => m_bgRect.LocalPosition = new Vector3(corner + inward * m_bgRect.Width / 2, Math.Clamp(beside + side * away, -highest, highest), 0);

        Vector2 PlaceOf(Vector2 pixel) => screen.FromScreen(pixel, Canvas.Above(screen)?.SeenBy) ?? Vector2.Zero;
    }

    /// <summary>What is much higher than the banner can still be read and tapped beside it.</summary>
    List<Rect> OthersBeside(RectTransform target)
        => [.. Canvas.Above(target)!.Root.GetAllBelow<PressControl>().Where(other => !other.Transform.IsBelow(target) && !target.IsBelow(other.Transform))
            .Select(static other => AreaOf(other.Object.Rect)).Where(area => area.Height < 2 * Banner.Height)];

    /// <summary>The name of a round button stands below it.</summary>
    static Rect AreaOf(RectTransform button)
        => button.Object.GetAllBelow<Text>().Select(static text => text.Object.Rect.OnScreen()).Aggregate(button.OnScreen(), static (all, text) => all.Including(text));
}
