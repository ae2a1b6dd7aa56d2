using Kelto.AssetMenu;

namespace Kelto;

/// <summary>Shows a character or an object as a 3D model that the player can rotate by dragging.</summary>
public sealed class FigureView : Component, IDrag, IDragBegin
{
    const float DegreesPerUnit = 0.3f, Front = 180, KnownHintAlpha = 0.45f;

    [Authored] public RawImage picture = null!;

    /// <summary>Object that is visible while a model is loading; null for none.</summary>
    [Authored] public SceneObject? waiting;

    /// <summary>Tells the player that the model can be rotated. It becomes fainter after the first drag.</summary>
    [Authored] public Graphic? hint;

    readonly CharacterFactory factory = new();
    readonly LatestLoad latestModel = new();
    readonly Dictionary<string, float> savedRotations = [];
    string name = "";
    FigureStage? stage;
    SceneObject? figure;
    float angleAtPress;

    /// <summary>Speed at which the model rotates by itself, in degrees per second.</summary>
    [Authored] public float Spin { get; set; }

    /// <summary>Angle at which the camera looks down, in degrees.</summary>
    [Authored] public float Tilt { get; set; } = FigureStage.DefaultTilt;

    /// <summary>Current rotation of the model, in degrees.</summary>
    public float Rotation { get; private set; }

    /// <summary>The displayed character; null if an object without animations is displayed. Example: <c>view.Model?.PlayAnimation("Victory")</c></summary>
    public CharacterModel? Model { get; private set; }

    /// <summary>Shows a character. Returns false if it could not be loaded.</summary>
    /// <param name="prefab">Asset name of a companion, an enemy or a skin; null or empty to hide the model.</param>
    /// <param name="isHome">
    /// True to show the character as in its dormitory, with the animations from there and without weapons. False to show it as in a battle.
    /// </param>
    public async Task<bool> Show(string? prefab, bool isHome = false)
    {
        await Load(factory.LoadCharacterCompleteAsset(prefab), asset =>
        {
            Model = CreateModel(asset, isHome);
            var body = asset?.baseAssetMenu?.cylinderCollider ?? new();
            // Use the position above the head if it is higher than the collider. Otherwise, a part of the model would be cut off.
            var height = MathF.Max(body.height, Model is null ? 0 : Model.GetEffectPosition(BodyParts.Hp).Y - Model.Transform.Position.Y);
            SetModel($"{prefab} {isHome}", Model?.CharacterGameObject, Bounds.Around(Vector3.UnitY * height / 2, new Vector3(body.radius * 2, height, 0)));
        });
        return figure is not null;
    }

    /// <summary>Shows an object, such as a piece of furniture. Returns false if it could not be loaded.</summary>
    /// <param name="key">Asset name of the object's template, for example "F_013_07021_01.prefab"; null or empty to hide the model.</param>
    public async Task<bool> ShowObject(string? key)
    {
        await Load(AddressableTools.LoadAssetAsync<SceneObject>(key), template =>
        {
            Model = null;
            var copy = template?.Copy();
            copy?.Transform.Position = Vector3.Zero;
            SetModel($"{key}", copy, copy?.GetBelow<ModelRenderer>()?.Bounds ?? Bounds.Empty);
        });
        return figure is not null;
    }

    public void Hide() => Show(null).Forget();

    public void OnDragBegin(PointerEvent pointer)
    {
        angleAtPress = Rotation;
        hint?.FadeTo(KnownHintAlpha, 0.3f);
    }

    public void OnDrag(PointerEvent pointer)
        => Rotate(angleAtPress - (pointer.Position.X - pointer.PressPosition.X) / Canvas.Above(Transform)!.Root.Scale * DegreesPerUnit);

    protected override void OnEnabled() => stage.OrNull()?.Object.ActiveSelf = figure is not null;

    protected override void OnDisabled() => stage.OrNull()?.Object.ActiveSelf = false;

    protected override void OnUpdate()
    {
        if (figure is null) return;
        if (Spin != 0) Rotate(Rotation + Spin * Clock.Delta);
        var size = picture.Rect.Size * Canvas.Above(Transform)!.Root.Scale;
        picture.Picture = stage!.Render(Math.Max(1, (int)size.X), Math.Max(1, (int)size.Y), Tilt);
    }

    protected override void OnDestroyed()
    {
        latestModel.Cancel();
        stage.OrNull()?.Object.Destroy();
    }

    async Task Load<T>(Task<T> load, Action<T> show)
    {
        waiting?.ActiveSelf = true;
        await latestModel.Run(load, asset =>
        {
            waiting?.ActiveSelf = false;
            show(asset);
        });
    }

    /// <summary>Replaces the displayed model. Each model keeps its own rotation, which is restored when it is displayed again.</summary>
    void SetModel(string newName, SceneObject? newModel, Bounds bounds)
    {
        savedRotations[name] = Rotation;
        name = newName;
        figure = newModel;
        picture.Object.ActiveSelf = newModel is not null;
        hint?.Object.ActiveSelf = newModel is not null;
        if (newModel is not null) stage = stage.OrNull() ?? FigureStage.Create(Object.Scene!);
        stage?.SetModel(newModel, bounds);
        stage?.Object.ActiveSelf = newModel is not null && IsRunning;
        Rotate(savedRotations.GetValueOrDefault(name));
    }

    CharacterModel? CreateModel(CharacterCompleteAssetMenu? asset, bool isHome)
    {
        if (factory.CreateCharacterModel(asset, "Figure", isAnimatorOn: true) is not { } model) return null;
        model.SetBattleAnimator(asset!);
        if (!isHome) return model;
        model.Animator!.Controller = asset!.baseAssetMenu!.dormAnimator;
        model.LeftWeaponGameObject?.ActiveSelf = false;
        model.RightWeaponGameObject?.ActiveSelf = false;
        return model;
    }

    void Rotate(float degrees)
    {
        Rotation = degrees;
        figure?.Transform.LocalAngles = new Vector3(0, Front + degrees, 0);
    }
}
