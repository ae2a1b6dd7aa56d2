using Kelto.AssetMenu;

namespace Kelto;

/// <summary>Shows somebody or something as a figure, in a picture that turns under the finger. Each has a stage of its own, so there can be many at once.</summary>
public sealed class FigureView : Component, IDrag, IDragBegin
{
    const float DegreesPerUnit = 0.3f, Front = 180, KnownHintAlpha = 0.45f;

    [Authored] public RawImage picture = null!;

    /// <summary>Seen while a figure is on its way.</summary>
    [Authored] public SceneObject? waiting;

    /// <summary>Shows that it can be turned, and steps back when that is known.</summary>
    [Authored] public Graphic? hint;

    readonly CharacterFactory factory = new();
    readonly Latest latest = new();
    readonly Dictionary<string, float> turns = [];
    string name = "";
    FigureStage? stage;
    SceneObject? figure;
    float angleAtPress;

    /// <summary>By how many degrees it turns by itself in a second.</summary>
    [Authored] public float Spin { get; set; }

    /// <summary>How far one looks down on it, in degrees: more on furniture than on people.</summary>
    [Authored] public float Tilt { get; set; } = FigureStage.LeastTilt;

    /// <summary>How far it has been turned, in degrees.</summary>
    public float Turned { get; private set; }

    /// <summary>Whoever is shown, to move her: <c>view.Model?.PlayAnimation("Victory")</c>. Null for a thing.</summary>
    public CharacterModel? Model { get; private set; }

    /// <summary>Shows whoever a record describes. False where nobody can be built from it.</summary>
    /// <param name="prefab">As the tables name it, of a unit, a foe or an outfit; empty for nobody.</param>
    /// <param name="isHome">Whether she is at home, without weapons, instead of ready to fight.</param>
    public async Task<bool> Show(string? prefab, bool isHome = false)
    {
        await Await(factory.LoadCharacterCompleteAsset(prefab), asset =>
        {
            Model = Make(asset, isHome);
            var body = asset?.baseAssetMenu?.cylinderCollider ?? new();
            // Some stand taller than the room that they take in a battle.
            var height = MathF.Max(body.height, Model is null ? 0 : Model.GetEffectPosition(BodyParts.Hp).Y - Model.Transform.Position.Y);
            Put($"{prefab} {isHome}", Model?.CharacterGameObject, Bounds.Around(Vector3.UnitY * height / 2, new Vector3(body.radius * 2, height, 0)));
        });
        return figure is not null;
    }

    /// <summary>Shows a piece of furniture, or anything else that is a template.</summary>
    /// <param name="key">"F_013_07021_01.prefab"; empty for nothing.</param>
    public async Task<bool> ShowThing(string? key)
    {
        await Await(AddressableTools.LoadAssetAsync<SceneObject>(key), template =>
        {
            Model = null;
            var thing = template?.Copy();
            thing?.Transform.Position = Vector3.Zero;
            Put($"{key}", thing, thing?.GetBelow<ModelRenderer>()?.Bounds ?? Bounds.Empty);
        });
        return figure is not null;
    }

    public void Hide() => Show(null).Forget();

    public void OnDragBegin(PointerEvent pointer)
    {
        angleAtPress = Turned;
        hint?.FadeTo(KnownHintAlpha, 0.3f);
    }

    public void OnDrag(PointerEvent pointer)
        => Turn(angleAtPress - (pointer.Position.X - pointer.PressPosition.X) / Canvas.Above(Transform)!.Root.Scale * DegreesPerUnit);

    protected override void OnEnabled() => stage.OrNull()?.Object.ActiveSelf = figure is not null;

    protected override void OnDisabled() => stage.OrNull()?.Object.ActiveSelf = false;

    protected override void OnUpdate()
    {
        if (figure is null) return;
        if (Spin != 0) Turn(Turned + Spin * Clock.Delta);
        var size = picture.Rect.Size * Canvas.Above(Transform)!.Root.Scale;
        picture.Picture = stage!.Draw(Math.Max(1, (int)size.X), Math.Max(1, (int)size.Y), Tilt);
    }

    protected override void OnDestroyed()
    {
        latest.Drop();
        stage.OrNull()?.Object.Destroy();
    }

    async Task Await<T>(Task<T> load, Action<T> use)
    {
        waiting?.ActiveSelf = true;
        await latest.Take(load, asset =>
        {
            waiting?.ActiveSelf = false;
            use(asset);
        });
    }

    /// <summary>Whoever comes back stands as she was left.</summary>
    void Put(string newName, SceneObject? next, Bounds room)
    {
        turns[name] = Turned;
        name = newName;
        figure = next;
        picture.Object.ActiveSelf = next is not null;
        hint?.Object.ActiveSelf = next is not null;
        if (next is not null) stage = stage.OrNull() ?? FigureStage.In(Object.Scene!);
        stage?.Put(next, room);
        stage?.Object.ActiveSelf = next is not null && IsRunning;
        Turn(turns.GetValueOrDefault(name));
    }

    CharacterModel? Make(CharacterCompleteAssetMenu? asset, bool isHome)
    {
        if (factory.CreateCharacterModel(asset, "Figure", isAnimatorOn: true) is not { } made) return null;
        made.SetBattleAnimator(asset!);
        if (!isHome) return made;
        made.Animator!.Controller = asset!.baseAssetMenu!.dormAnimator;
        made.LeftWeaponGameObject?.ActiveSelf = false;
        made.RightWeaponGameObject?.ActiveSelf = false;
        return made;
    }

    void Turn(float degrees)
    {
        Turned = degrees;
        figure?.Transform.LocalAngles = new Vector3(0, Front + degrees, 0);
    }
}
