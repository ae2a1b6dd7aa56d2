using Kelto.AssetMenu;

namespace Kelto;

/// <summary>Shows the full-body portrait of a unit. If there is no animated portrait, it shows the static image.</summary>
public sealed class FullBodyPicture : Component
{
    [Authored] public Image staticImage = null!;

    /// <summary>Container of the animated portrait, with the same size and position as <see cref="staticImage"/>.</summary>
    [Authored] public SceneObject animatedPortrait = null!;

    /// <summary>Returns the offset and the scale of the portrait on this screen.</summary>
    public Func<FullBodyCGAssetMenu, (Vector3 Offset, Vector3 Scale)> GetLayout { get; set; } = static record => (record.characterInfoUIOffset, record.characterInfoUIImageScale);

    /// <summary>Portrait that is displayed at the start: name of its data asset, without the file extension. Empty for none.</summary>
    [Authored(Optional = true)] public string PortraitName = "";

    readonly LatestLoad picture = new();
    SpineObj? portrait;
    string name = "";

    /// <summary>True if the character looks to the right, false if it looks to the left.</summary>
    [Authored(Optional = true)] public bool LooksRight;

    /// <summary>True if the character has put its weapon away for a conversation.</summary>
    [Authored(Optional = true)] public bool IsAtEase;

    /// <summary>True to hide the weapon on the character's back, too, for example when it is sitting or bathing.</summary>
    [Authored(Optional = true)] public bool IsUnarmed;

    /// <summary>Position of the character's eyes, in UI units from the center of the parent. Zero to use the normal position of the portrait.</summary>
    [Authored(Optional = true)] public Vector2 Eyes;

    /// <summary>Mood of the facial expression, for example "joy"; empty for the neutral face.</summary>
    [Authored(Optional = true)]
    public string Mood
    {
        get;
        set
        {
            field = value;
            Face?.SetMood(value, LooksRight, isImmediate: false);
        }
    } = "";

    /// <summary>Facial expression of the animated portrait; null if the character has only a static image.</summary>
    public PortraitExpression? Face => portrait.OrNull()?.Object.GetOrAdd<PortraitExpression>();

    /// <summary>Shows a portrait. Nothing happens if it is already displayed.</summary>
    /// <param name="cgName">Name of its data asset, without the file extension.</param>
    public async Task Show(string cgName)
    {
        if (name == cgName) return;
        name = cgName;
        await picture.Run(Load(cgName), loaded => Show(loaded.Record, loaded.Template, loaded.Sprite));
    }

    protected override void OnStarted()
    {
        if (PortraitName != "") Show(PortraitName).Forget();
    }

    protected override void OnDestroyed() => portrait.OrNull()?.Release();

    static async Task<(FullBodyCGAssetMenu? Record, SceneObject? Template, Sprite? Sprite)> Load(string name)
    {
        var record = Assets.Has<FullBodyCGAssetMenu>($"{name}.asset") ? await AddressableTools.LoadAssetAsync<FullBodyCGAssetMenu>($"{name}.asset") : null;
        var template = record?.type == CharacterCGType.Spine ? await SpineTools.GetSpinePrefab(name) : null;
        return (record, template, !template.Exists() ? await AddressableTools.LoadAssetSpriteAsync(name) : null);
    }

    void Show(FullBodyCGAssetMenu? record, SceneObject? template, Sprite? sprite)
    {
        portrait.OrNull()?.Release();
        portrait = null;
        animatedPortrait.ActiveSelf = template.Exists();
        staticImage.Object.ActiveSelf = sprite.Exists();
        staticImage.Sprite = sprite;
        if (template.Exists()) portrait = SpineTools.CreateSpineObjWithRenderTexture(template, 1, animatedPortrait, SpineTools.CamOSizeType.CharacterTools);
        Face?.IsAtEase = IsAtEase;
        if (IsUnarmed && portrait.OrNull()?.Transform.Child("Root/stance/body/back") is { } back) back.Object.ActiveSelf = false;
        if (Mood != "" || LooksRight || IsAtEase) Face?.SetMood(Mood, LooksRight, isImmediate: true);
        foreach (var picture in (Transform[])[staticImage.Transform, animatedPortrait.Transform])
            (picture.LocalPosition, picture.LocalScale) = record is null ? (Vector3.Zero, Vector3.One) : GetLayout(record);
        if (Eyes != default && portrait is not null) AlignEyes(Eyes);
    }

    void AlignEyes(Vector2 goal)
    {
        var (picture, camera) = (animatedPortrait.Transform, portrait!.spineCamera!);
        var pixelHeight = animatedPortrait.Rect.Size.Y / 2 * camera.Transform.WorldScale.Y / camera.OrthographicSize;
        var eyes = picture.LocalPosition + portrait.GetEyePosition(picture) * pixelHeight * picture.LocalScale;
        Transform.LocalPosition = new Vector3(goal, 0) - eyes * Transform.LocalScale with { Z = 0 };
    }
}
