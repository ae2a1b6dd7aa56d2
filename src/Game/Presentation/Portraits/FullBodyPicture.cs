using Kelto.AssetMenu;

namespace Kelto;

/// <summary>Somebody from head to foot: a living picture, or a still one where there is no other.</summary>
public sealed class FullBodyPicture : Component
{
    [Authored] public Image still = null!;

    /// <summary>As large as <see cref="still"/>, and in the same place.</summary>
    [Authored] public SceneObject living = null!;

    /// <summary>Where she stands on this screen, as her record says.</summary>
    public Func<FullBodyCGAssetMenu, (Vector3 Offset, Vector3 Scale)> Place { get; set; } = static record => (record.characterInfoUIOffset, record.characterInfoUIImageScale);

    /// <summary>Who stands here from the beginning: the key of her record, without its ending.</summary>
    [Authored(Optional = true)] public string Who = "";

    readonly Latest picture = new();
    SpineObj? portrait;
    string name = "";

    /// <summary>Where she looks.</summary>
    [Authored(Optional = true)] public bool LooksRight;

    /// <summary>Whether she talks here and has put her weapon away.</summary>
    [Authored(Optional = true)] public bool IsAtEase;

    /// <summary>Whether even her back is free, where she sits or bathes and others are close to her.</summary>
    [Authored(Optional = true)] public bool IsUnarmed;

    /// <summary>Where her eyes are in a painting, from its middle, however she is drawn; without it she stands where she is put.</summary>
    [Authored(Optional = true)] public Vector2 Eyes;

    /// <summary>The face that she makes, as long as nothing else is said; empty for the one with which she was drawn.</summary>
    [Authored(Optional = true)]
    public string Mood
    {
        get;
        set
        {
            field = value;
            Face?.Turn(value, LooksRight, atOnce: false);
        }
    } = "";

    /// <summary>Null where she has only a still picture.</summary>
    public Countenance? Face => portrait.OrNull()?.Object.GetOrAdd<Countenance>();

    /// <summary>What is shown already stays as it is.</summary>
    /// <param name="cgName">The key of her record, without its ending.</param>
    public async Task Show(string cgName)
    {
        if (name == cgName) return;
        name = cgName;
        await picture.Take(Load(cgName), found => Show(found.Record, found.Template, found.Sprite));
    }

    protected override void OnStarted()
    {
        if (Who != "") Show(Who).Forget();
    }

    protected override void OnDestroyed() => portrait.OrNull()?.Release();

    static async Task<(FullBodyCGAssetMenu? Record, SceneObject? Template, Sprite? Sprite)> Load(string name)
    {
        var record = Assets.Has<FullBodyCGAssetMenu>($"{name}.asset") ? await AddressableTools.LoadAssetAsync<FullBodyCGAssetMenu>($"{name}.asset") : null;
        var template = record?.type == CharacterCGType.Spine ? await SpineTools.GetSpinePrefab(name) : null;
        return (record, template, template == null ? await AddressableTools.LoadAssetSpriteAsync(name) : null);
    }

    void Show(FullBodyCGAssetMenu? record, SceneObject? template, Sprite? sprite)
    {
        portrait.OrNull()?.Release();
        portrait = null;
        living.ActiveSelf = template != null;
        still.Object.ActiveSelf = sprite != null;
        still.Sprite = sprite;
        if (template != null) portrait = SpineTools.CreateSpineObjWithRenderTexture(template, 1, living, SpineTools.CamOSizeType.CharacterTools);
        Face?.IsAtEase = IsAtEase;
        if (IsUnarmed && portrait.OrNull()?.Transform.Child("Root/stance/body/back") is { } back) back.Object.ActiveSelf = false;
        if (Mood != "" || LooksRight || IsAtEase) Face?.Turn(Mood, LooksRight, atOnce: true);
        foreach (var place in (Transform[])[still.Transform, living.Transform])
            (place.LocalPosition, place.LocalScale) = record is null ? (Vector3.Zero, Vector3.One) : Place(record);
        if (Eyes != default && portrait is not null) BringEyesTo(Eyes);
    }

    void BringEyesTo(Vector2 goal)
    {
        var (picture, camera) = (living.Transform, portrait!.spineCamera!);
        var shown = living.Rect.Size.Y / 2 * camera.Transform.WorldScale.Y / camera.OrthographicSize;
        var eyes = picture.LocalPosition + portrait.EyesFrom(picture) * shown * picture.LocalScale;
        Transform.LocalPosition = new Vector3(goal, 0) - eyes * Transform.LocalScale with { Z = 0 };
    }
}
