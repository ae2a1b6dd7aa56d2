using Kelto.BattleScene;

namespace RTE.CharacterEditor;

// Places blocks and enemies in the arena. The path of the attack is updated at once.
public sealed partial class PreviewAction
{
    const double DoubleClick = 0.3;

    /// <summary>Mouse movement up to this distance counts as a click, not as a drag; in pixels.</summary>
    const float Tremble = 4;

    readonly List<PreviewBlock> cubeList = [];
    SceneObject? blockTemplate;
    Transform? chosen;

    /// <summary>
    /// Pixel where the mouse button was pressed, object below it (null if none), and offset from the pointer to the base of this object in pixels.
    /// Null if the button was not pressed in the arena.
    /// </summary>
    (Vector2 Pixel, Transform? Thing, Vector2 Foot)? pressed;

    bool isDragged;
    (Transform Thing, double Time)? firstClick;

    [Authored] public AxisDrag handles = null!;
    [Authored] public Toggle stopSetObject = null!;
    [Authored] public SceneObject hint = null!;
    [Authored] public MemberRows values = null!;

    void InitPlacing()
    {
        handles.Moved = Follow;
        values.Changed = Follow;
        Select(null);
        Load().Forget();

        async Task Load() => blockTemplate = await Assets.Load<SceneObject>("PreviewBlock.prefab");
    }

    bool IsHer(Transform? thing) => thing is not null && thing == Preview.Attacker?.model?.Transform;

    Character? FoeOf(Transform? thing) => Preview.Foes.FirstOrDefault(foe => thing is not null && foe.model?.Transform == thing);

    /// <summary>Handles the mouse and the Delete key in one frame: places, selects, drags and removes objects.</summary>
    void SetCube()
    {
        if (Input.WasPressed(Key.Delete) && InputField.Focused is null && !Questions.AreOpen && chosen is not null && !IsHer(chosen)) Remove(chosen);
        if (Input.WasPressed(Key.MouseLeft)) Press();
        if (pressed is not { } press) return;
        isDragged |= Vector2.Distance(press.Pixel, Input.Pointer) > Tremble;
        if (isDragged && press.Thing is not null) Drag(view.ScreenToRay(Input.Pointer + press.Foot));
        if (!Input.WasReleased(Key.MouseLeft)) return;
        pressed = null;
        if (!isDragged && press.Thing is null && !stopSetObject.IsOn && Meet(view.ScreenToRay(Input.Pointer)) is { IsGround: true } ground)
            Place(ground.Point).Forget();
    }

    void Press()
    {
        (pressed, isDragged) = (null, false);
        if (!IsFree()) return;
        var thing = Meet(view.ScreenToRay(Input.Pointer))?.Thing;
        if (firstClick is { } first && first.Thing == thing && Clock.UnscaledTime - first.Time < DoubleClick && !IsHer(thing))
        {
            Remove(thing!);
            return;
        }
        if (handles.ImHit) return;
        pressed = (Input.Pointer, thing, thing is null ? default : view.WorldToScreen(thing.Position).AsVector2() - Input.Pointer);
        if (thing is null) return;
        firstClick = (thing, Clock.UnscaledTime);
        Select(thing);
    }

    /// <summary>
    /// Returns the nearest hit of a ray; null if there is none. <c>Thing</c> is null for parts of the arena itself, which cannot be selected.
    /// </summary>
    (Vector3 Point, Transform? Thing, bool IsGround)? Meet(Ray ray)
    {
        var met = new List<(Vector3 Point, Transform? Thing, bool IsGround)>();
        if (Preview.Fight.RaycastHDO(ray, out var piece, Far))
            met.Add((piece.point, cubeList.Find(cube => cube.Transform == piece.transform)?.Transform, piece.transform == Preview.Fight.Terrain.groundBattleCollider?.Transform));
        if (Preview.Fight.RaycastNearestEnemy(ray, out var foe, Far)) met.Add((foe.point, foe.transform, false));
        if (Preview.Attacker is { model: { } model } her && her.Cylinder.IntersectSegment(ray.Origin, ray.At(Far), out var point))
            met.Add((point, model.Transform, false));
        return met.Count == 0 ? null : met.MinBy(one => Vector3.DistanceSquared(one.Point, ray.Origin));
    }

    /// <summary>Drags the selected object. Blocks stay on the ground, but units can also stand on blocks.</summary>
    void Drag(Ray ray)
    {
        if (chosen.OrNull() is not { } thing) return;
        var isBlock = thing.Object.Get<PreviewBlock>() is not null;
        if (!(isBlock ? Preview.Fight.RaycastGround(ray, out var hit, Far) : Preview.Fight.RaycastHDO(ray, out hit, Far))) return;
        thing.Position = hit.point;
        Follow();
    }

    async Task Place(Vector3 point)
    {
        firstClick = null;
        if (ActionMode == PreviewActionMode.SetEnemy)
        {
            var foe = await stage.AddFoe(point, Angles.LookRotation(Preview.Start - point with { Y = Preview.Start.Y }));
            if (foe is not null && ActionMode == PreviewActionMode.SetEnemy) Select(foe.model!.Transform);
            return;
        }
        if (blockTemplate?.Copy(stage.modelGroup).Get<PreviewBlock>() is not { } block) return;
        block.Raise(ActionMode == PreviewActionMode.SetTwoHighObject ? 2 : 1);
        block.Transform.Position = point with { Y = 0 };
        cubeList.Add(block);
        Preview.Fight.Terrain.AddBattleCollider(block.Solid);
        Select(block.Transform);
        Settle();
    }

    void Select(Transform? thing)
    {
        chosen = thing;
        handles.SetTarget(thing?.Object);
        if (thing is not null) RunTimeEditor.activeObject = thing.Object;
        hint.ActiveSelf = thing is null;
        if (thing is null) values.Clear();
        else if (thing.Object.Get<PreviewBlock>() is { } block)
            values.Show(block, new("Width", "寬") { Unit = "公尺", Min = 0.5f, Max = 5 }, new("Depth", "深") { Unit = "公尺", Min = 0.5f, Max = 5 },
                new("Turn", "轉向") { Unit = "度", Max = 360 }, new("IsPerch", "高處站姿"), new("Transform.Position", "位置"));
        else if (IsHer(thing)) values.Show(thing, new MemberField("Position", "位置"));
        else values.Show(thing, new MemberField("WorldAngles.Y", "轉向") { Unit = "度", Max = 360 }, new MemberField("Position", "位置"));
    }

    /// <summary>Applies the new position or size of the selected object, and updates the path of the attack.</summary>
    void Follow()
    {
        if (chosen.OrNull() is not { } thing) return;
        if (IsHer(thing)) Preview.Start = thing.Position;
        else if (FoeOf(thing) is { } foe) (foe.Position, foe.Rotation) = (thing.Position, thing.Rotation);
        else thing.Position = thing.Position with { Y = 0 };
        Settle();
    }

    /// <summary>Puts all units onto the ground or block below them, and updates the path of the attack.</summary>
    void Settle()
    {
        Preview.Start = OnTop(Preview.Start);
        Preview.Landing = OnTop(Preview.Landing);
        foreach (var foe in Preview.Foes) foe.Position = OnTop(foe.Position);
        stage.Predict();
        values.Refresh();

        Vector3 OnTop(Vector3 place) => place with { Y = Preview.Fight.Terrain.GetHeight(place) };
    }

    void Remove(Transform thing)
    {
        firstClick = null;
        Select(null);
        if (cubeList.Find(cube => cube.Transform == thing) is { } block)
        {
            cubeList.Remove(block);
            Preview.Fight.Terrain.RemoveBattleCollider(block.Solid);
            block.Object.Destroy();
        }
        else if (FoeOf(thing) is { } foe) Preview.RemoveFoe(foe);
        Settle();
    }

    void ClearBlocks()
    {
        foreach (var block in cubeList.ToArray()) Remove(block.Transform);
    }

    void ClearAll()
    {
        ClearBlocks();
        Select(null);
        Preview.ClearFoes();
        stage.Predict();
    }

    /// <summary>
    /// Returns true if a click applies to the arena. It does not if a panel is below the pointer, a dialog is open, or Alt is pressed to turn the camera.
    /// </summary>
    static bool IsFree() => Hits.First(Input.Pointer) is null && !Questions.AreOpen && !Input.IsDown(Key.LeftAlt) && !Input.IsDown(Key.RightAlt);
}
