using Kelto.AssetMenu;

namespace Kelto;

/// <summary>Shows somebody as a figure that turns under the finger. A camera called "3DModelCamera" looks at the place where she stands.</summary>
public sealed class FigureView : Component, IDrag, IDragBegin
{
    const float DegreesPerUnit = 0.3f, Front = 180;

    [Authored] public RawImage picture = null!;

    readonly CharacterFactory factory = new();
    readonly Latest figure = new();
    CharacterModel? model;
    Camera? lens;
    float angle, angleAtPress;

    /// <summary>How far she has been turned, in degrees.</summary>
    public float Turned => angle;

    /// <summary>Shows whoever a record describes. False where nobody can be built from it.</summary>
    /// <param name="prefab">As the tables name it; empty for nobody.</param>
    public async Task<bool> Show(string? prefab, bool isHome = false)
    {
        await figure.Take(factory.LoadCharacterCompleteAsset(prefab), asset =>
        {
            model?.CharacterGameObject.OrNull()?.DestroyNow();
            model = Make(asset, isHome);
            lens = Scenes.FindObject("3DModelCamera")?.Get<Camera>();
            lens?.Enabled = model is not null;
            picture.Object.ActiveSelf = model is not null;
            if (model is null || lens is null) return;
            model.CharacterGameObject.SetLayer(Layers.Number("Sabrel"), withDescendants: true);
            model.Transform.SetParent(lens.Object.Parent!.Transform, keepWorld: false);
            model.Transform.LocalPosition = Vector3.Zero;
            Turn(0);
            picture.Picture = lens.Target ??= new RenderTexture("Figure", (int)picture.Rect.Width, (int)picture.Rect.Height);
        });
        return model is not null;
    }

    public void Hide() => Show(null).Forget();

    public void OnDragBegin(PointerEvent pointer) => angleAtPress = angle;

    public void OnDrag(PointerEvent pointer) => Turn(angleAtPress - (pointer.Position.X - pointer.PressPosition.X) / Canvas.Above(Transform)!.Root.Scale * DegreesPerUnit);

    protected override void OnDestroyed()
    {
        figure.Drop();
        lens.OrNull()?.Target?.Destroy();
    }

    CharacterModel? Make(CharacterCompleteAssetMenu? asset, bool isHome)
    {
        if (factory.CreateCharacterModel(asset, "Figure", isAnimatorOn: true) is not { } made) return null;
        made.SetBattleAnimator(asset!);
        if (isHome) made.Animator!.Controller = asset!.baseAssetMenu!.dormAnimator;
        return made;
    }

    void Turn(float degrees)
    {
        angle = degrees;
        model?.Transform.LocalAngles = new Vector3(0, Front + degrees, 0);
    }
}
