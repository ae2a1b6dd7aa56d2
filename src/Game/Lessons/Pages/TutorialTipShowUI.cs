namespace Kelto;

/// <summary>
/// The tutorial banner. It tells the player what to do, points to the button that the player should use, and puts a frame around that button.
/// If there is no such button, the banner is at the upper edge of the screen. In a battle, it is always there, because units are on both sides.
/// </summary>
public sealed partial class TutorialTipShowUI : UIView<TutorialTipShowUIControl>
{
    /// <summary>Width of the picture next to the text, in canvas units. It shows the tutorial narrator, a lamp.</summary>
    const float LampWidth = 200;
    const float FrameWidth = 52, Distance = 84, Overlap = 150, Margin = 24, BreathSeconds = 0.8f, MaxDistance = 360;

    /// <summary>
    /// Distance between the upper edge of the screen and the middle of a banner without a button, in canvas units. Outside of battles, the banner is below the
    /// title of the screen.
    /// </summary>
    const float DistanceFromEdge = 186, DistanceFromEdgeInBattle = 90;

    [Authored] public Text m_contentText = null!;
    [Authored] public RectTransform m_bgRect = null!;

    /// <summary>Frame around the button that the player should use.</summary>
    [Authored] public Image m_frame = null!;

    /// <summary>Pointer from the banner to the button that the player should use.</summary>
    [Authored] public RectTransform m_point = null!;

    string[] targets = [];

    /// <summary>Area of the banner on the screen, in pixels.</summary>
    public Rect Banner => m_bgRect.GetScreenArea();

    /// <summary>True if a companion or a panel covers the area at the upper edge where the banner would be.</summary>
    private partial bool IsPositionTaken { get; }

    public override void Initialize(SceneObject? setRootUI, TutorialTipShowUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        m_frame.ColorTo(Color.White with { A = 0.6f }, BreathSeconds).Repeat(backAndForth: true);
    }

    /// <summary>Sets the text of the banner and the buttons to which it can point.</summary>
    /// <param name="i_targets">Names of the objects that the player should use. The banner points to the first one that can be tapped.</param>
    public void SetText(string i_text, string[] i_targets)
    {
        m_contentText.Value = i_text;
        m_bgRect.Width = m_contentText.PreferredWidth + LampWidth;
        targets = i_targets;
        UpdatePosition();
    }

    protected override void OnUpdate() => UpdatePosition();

    /// <summary>
    /// Moves the banner to the button that the player should use.
    /// Hides the banner while another window covers all its buttons, and while <see cref="IsPositionTaken"/> is true.
    /// </summary>
    void UpdatePosition()
    {
        var existing = targets.Select(Scenes.FindObject).OfType<SceneObject>().ToList();
        var visible = existing.FindAll(IsOnTop);
        var target = visible.Find(static candidate => candidate.Get<Control>() is not { IsUsable: false });
        var needsNoTarget = targets.Length == 0 || BattleManager.GetInstance() is not null;
        m_bgRect.Object.ActiveSelf = visible.Count > 0 || (needsNoTarget && existing.Count == 0 && !IsPositionTaken);
        MoveTo(target?.Rect);
    }

    /// <summary>Returns true if no other object covers the button. Children of the same button do not count as others.</summary>
    static bool IsOnTop(SceneObject target)
        => Hits.First(target.Rect.GetScreenCenter())?.Transform is { } hit && (hit.IsBelow(target.Transform) || target.Transform.IsBelow(hit));

    void MoveTo(RectTransform? target)
    {
        var isFight = BattleManager.GetInstance() is not null;
        m_frame.Object.ActiveSelf = target is not null;
        m_point.Object.ActiveSelf = false;
        var screen = (RectTransform)Transform;
        if (target is null || isFight) m_bgRect.LocalPosition = new Vector3(0, screen.Height / 2 - (isFight ? DistanceFromEdgeInBattle : DistanceFromEdge), 0);
        if (target is null) return;

        var area = GetButtonArea(target);
        var (min, max) = (ToLocal(area.Min), ToLocal(area.Max));
        var (middle, size) = ((min + max) / 2, max - min + new Vector2(FrameWidth));
        m_frame.Rect.LocalPosition = new Vector3(middle, 0);
        m_frame.Rect.Size = size;
        if (isFight) return;

        // Extend the banner from the button toward the middle of the screen, where it has enough space. If the banner hides other buttons, move it farther
        // away.
        var (farthest, highest) = ((screen.Width - m_bgRect.Width) / 2 - Margin, (screen.Height - m_bgRect.Height) / 2 - Margin);
        var (directionY, directionX) = (middle.Y < 0 ? 1 : -1, middle.X < 0 ? 1 : -1);
        var corner = middle.X + directionX * (size.X / 2 - MathF.Min(size.X, Overlap));
        var edge = middle.Y + directionY * size.Y / 2;
        var bannerY = edge + directionY * Distance;
        var others = GetNearbyButtonAreas(target);
        var (extraY, extraX) = (0f, 0f);
        PlaceBanner();
        while (extraY < MaxDistance && HidesOther())
        {
            extraY += Margin;
            PlaceBanner();
        }
        if (HidesOther())
        {
            // The banner still hides a button, because the target is in a long column of buttons. Move the banner beside the column.
            (extraY, extraX) = (0, Overlap + 2 * Margin);
            PlaceBanner();
        }
        m_point.Object.ActiveSelf = extraY == 0 && extraX == 0 && MathF.Abs(bannerY) <= highest;
        m_point.LocalPosition = new Vector3(corner + directionX * MathF.Min(size.X, Overlap) / 2, edge + directionY * (Distance - m_bgRect.Height / 2 + 2), 0);
        m_point.LocalScale = new Vector3(1, directionY, 1);

        bool HidesOther() => others.Exists(other => other.Touches(Banner));

        void PlaceBanner()
        {
            var x = corner + directionX * (extraX + m_bgRect.Width / 2);
            m_bgRect.LocalPosition = new Vector3(Math.Clamp(x, -farthest, farthest), Math.Clamp(bannerY + directionY * extraY, -highest, highest), 0);
        }

        Vector2 ToLocal(Vector2 pixel) => screen.ScreenToLocal(pixel, Canvas.Above(screen)?.ViewCamera) ?? Vector2.Zero;
    }

    /// <summary>
    /// Returns the screen areas, in pixels, of the other buttons that the banner could hide. Buttons more than twice as high as the banner are left out,
    /// because most of such a button stays visible.
    /// </summary>
    List<Rect> GetNearbyButtonAreas(RectTransform target)
        => [.. Canvas.Above(target)!.Root.GetAllBelow<PressControl>().Where(other => !other.Transform.IsBelow(target) && !target.IsBelow(other.Transform))
            .Select(static other => GetButtonArea(other.Object.Rect)).Where(area => area.Height < 2 * Banner.Height)];

    /// <summary>Returns the screen area of a button, in pixels, including the name below it.</summary>
    static Rect GetButtonArea(RectTransform button)
        => button.Object.GetAllBelow<Text>().Select(static text => text.Object.Rect.GetScreenArea()).Aggregate(button.GetScreenArea(), static (all, text) => all.Including(text));
}
