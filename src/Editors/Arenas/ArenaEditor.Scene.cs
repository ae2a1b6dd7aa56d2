using RTE.BattleSceneEditor;

namespace Kelto.Editors;

/// <summary>This part displays the arena and draws the markers over it.</summary>
public sealed partial class ArenaEditor
{
    const float MarkSeconds = 0.8f, ClickReach = 6, RingRadius = 0.5f;
    const int RingCorners = 36;

    static readonly Color solidColor = Color.Parse("#8fe3ff"), chosenColor = Color.Parse("#f0d79c");
    static readonly Color heroineColor = Color.Parse("#79dcc0"), foeColor = Color.Parse("#ff8a6a"), radiusColor = Color.Parse("#f0d79c99");

    readonly BSEditorPreviewRenderer preview = new();
    RenderTexture? picture;
    float markedUntil;

    /// <summary>Position of the pointer when the left button was pressed in the scene, in pixels; null if it was pressed on a panel or a handle.</summary>
    Vector2? pressed;

    [Authored] public Camera free = null!;
    [Authored] public AxisDrag handles = null!;
    [Authored] public RawImage battle = null!;
    [Authored] public Toggle turns = null!;
    [Authored] public Toggle snap = null!;
    [Authored] public Toggle grid = null!;
    [Authored] public Toggle solids = null!;
    [Authored] public Toggle figures = null!;
    [Authored] public SceneObject everybody = null!;
    [Authored] public Text where = null!;
    [Authored] public Pin pin = null!;

    Rows<Pin>? pins;

    void InitScene()
    {
        RTECamera.Initialize(free);
        battle.Picture = picture = new RenderTexture("Battle", (int)battle.Rect.Width * 2, (int)battle.Rect.Height * 2);
        turns.Changed = isOn =>
        {
            handles.Turns = isOn;
            SayWhatWorks();
        };
        grid.Changed = isOn => free.Get<GridRender>()!.Enabled = isOn;
        figures.Changed = isOn => everybody.ActiveSelf = isOn;
    }

    /// <summary>Draws the markers. At this time, the handles have already moved the selected object.</summary>
    protected override void OnLateUpdate()
    {
        if (arena is null) return;
        arena.PlaceCamera();
        preview.DrawCharactersPreview();
        if (Clock.UnscaledTime < markedUntil) preview.DrawBlendedTarget();
        else preview.SetupBlendedTarget(null, false);
        if (grid.IsOn) BSEditorPreviewRenderer.DrawCoordinate(free);
        if (solids.IsOn)
            foreach (var thing in arena.Things)
                if ((thing.Part == ArenaPart.Heights || thing == chosen) && thing.Object.Get<BattleCollider>() is { } solid)
                    ColliderOutline.Draw(solid, thing == chosen ? chosenColor : solidColor, free);
        DrawRing(Vector3.Zero, arena.Setting.BattleRadius, radiusColor);
        ShowPlaces();
        where.Value = chosen is { } one && one.Object.Transform.Position is var at ? $"座標: ({at.X:0.0}, {at.Y:0.0}, {at.Z:0.0})" : "";
    }

    /// <summary>
    /// Selects what the author clicks: a starting position, or an object on which units can stand. If the pointer has moved more than <c>ClickReach</c> pixels,
    /// it was not a click.
    /// </summary>
    void ChooseByClick()
    {
        if (Input.WasPressed(Key.MouseLeft)) pressed = Hits.First(Input.Pointer) is null && !Questions.AreOpen && !cameraPage.ActiveSelf && !Input.IsDown(Key.LeftAlt) && !Input.IsDown(Key.RightAlt)
            ? Input.Pointer : null;
        if (handles.ImHit) pressed = null;
        if (!Input.WasReleased(Key.MouseLeft) || pressed is not { } start) return;
        pressed = null;
        if (Vector2.Distance(start, Input.Pointer) <= ClickReach && FindBelow(Input.Pointer) is { } found) Choose(found);
    }

    ArenaThing? FindBelow(Vector2 pixel)
    {
        var solidOf = new Dictionary<Transform, ArenaThing>();
        var all = new List<BattleCollider>();
        foreach (var thing in arena!.Things)
        {
            if (thing.Part is not (ArenaPart.Heights or ArenaPart.Heroines or ArenaPart.Foes)) continue;
            if ((preview.GetCharacterPreviewModel(thing.Object.Transform) ?? thing.Object).Get<BattleCollider>() is not { } solid) continue;
            solidOf[solid.Transform] = thing;
            all.Add(solid);
        }
        return Tools.RaycastNearestBattleCollider(free.ScreenToRay(pixel), out var hit, free.Far, all) ? solidOf[hit.transform] : null;
    }

    /// <summary>Shows a ring and a number at each starting position.</summary>
    void ShowPlaces()
    {
        (pins ??= new(pin)).Clear();
        foreach (var thing in arena!.Things)
        {
            if (thing.Part is not (ArenaPart.Heroines or ArenaPart.Foes) || !thing.Object.ActiveInHierarchy) continue;
            var (middle, color) = (thing.Object.Transform.Position, thing == chosen ? chosenColor : thing.Part == ArenaPart.Heroines ? heroineColor : foeColor);
            DrawRing(middle, RingRadius, color);
            pins.Add().Show(free, middle - Vector3.UnitZ * RingRadius, color, $"{thing.Object.Get<IDNumber>()!.number}");
        }
    }

    void DrawRing(Vector3 middle, float radius, Color color)
    {
        var before = middle + new Vector3(0, 0.02f, radius);
        for (var i = 1; i <= RingCorners; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2 * MathF.PI / RingCorners);
            var at = middle + new Vector3(sin * radius, 0.02f, cos * radius);
            TemporaryShapes.Line(before, at, color, only: free);
            before = at;
        }
    }

    /// <summary>Returns the point on the ground that the camera looks at, or the nearest one inside the battle area.</summary>
    Vector3 FindSpot()
    {
        var (from, way) = (free.Transform.Position, free.Transform.Forward);
        var spot = way.Y < 0 ? (from - way * (from.Y / way.Y)) with { Y = 0 } : Vector3.Zero;
        return Snap(spot * MathF.Min(1, arena!.Setting.BattleRadius / MathF.Max(spot.Length(), 0.01f)), 0.1f);
    }

    /// <summary>
    /// Rounds the position of a dragged object to 0.01 metres, or its rotation to 1 degree. If snapping is on, the steps are 0.1 metres and 5 degrees.
    /// </summary>
    void Snap(Transform held)
    {
        if (handles.Turns) held.WorldAngles = Snap(held.WorldAngles, snap.IsOn ? 5 : 1);
        else held.Position = Snap(held.Position, snap.IsOn ? 0.1f : 0.01f);
    }

    static Vector3 Snap(Vector3 value, float step)
        => new(MathF.Round(value.X / step) * step, MathF.Round(value.Y / step) * step, MathF.Round(value.Z / step) * step);
}
