using Kelto.AssetMenu;

namespace Kelto;

/// <summary>Creates the 3D models of units.</summary>
public sealed partial class CharacterFactory
{
    /// <summary>Names of the objects in a model to which effects and weapons can be attached, in the order of <see cref="BodyParts"/>.</summary>
    readonly string[] EFFECT_POINT = Tools.GetDescriptionAttributes<BodyParts>();

    /// <summary>
    /// Returns the asset name of a companion that wears a bathrobe, such as "C_04_00001_02". The name for its normal clothes in the dormitory ends with 1
    /// instead.
    /// </summary>
    public static string GetBathrobeAsset(int unit) => SabrelPreset.Instance.Find(unit)!.dormPrefab[..^1] + "2";

    /// <summary>Loads the model, materials and animations of a unit. Returns null if the asset does not exist.</summary>
    /// <param name="assetName">Name of the asset in the tables.</param>
    public Task<CharacterCompleteAssetMenu?> LoadCharacterCompleteAsset(string? assetName)
        => AddressableTools.LoadAssetAsync<CharacterCompleteAssetMenu>(assetName);

    /// <summary>Creates a model with its weapons. The caller must set the animations afterwards. Returns null if the asset has no body.</summary>
    public CharacterModel? CreateCharacterModel(CharacterCompleteAssetMenu? characterAsset, string name, bool isAnimatorOn)
    {
        if (InstantiateCharacterGameObject(characterAsset?.baseAssetMenu?.basePrefab) is not { } model) return null;
        SetSoftness(model, characterAsset!);
        AddTouchArea(model, characterAsset!.baseAssetMenu!.cylinderCollider);
        var face = CopyMaterial(GetFaceRenderer(model), characterAsset.faceMat);
        var body = CopyMaterial(GetBodyRenderer(model), characterAsset.bodyMat);
        SetMaterialParameters(body?.Material);
        var transparent = CopyMaterial(GetTransparentRenderer(model), characterAsset.transparentMat);

        var points = GetBodyParts(model);
        var right = CreateWeapon(characterAsset.rightWeapon, points, BodyParts.RightWeapon, out var rightRenderer);
        var left = CreateWeapon(characterAsset.leftWeapon, points, BodyParts.LeftWeapon, out var leftRenderer);
        return new CharacterModel(model, points, name, isAnimatorOn)
        {
            FaceRenderer = face,
            BodyRenderer = body,
            TransparentRenderer = transparent,
            RightWeaponGameObject = right,
            RightWeaponRenderer = rightRenderer,
            LeftWeaponGameObject = left,
            LeftWeaponRenderer = leftRenderer,
        };
    }

    /// <summary>Creates a character without weapons and animations.</summary>
    /// <param name="face">Renderer of the face; null if it is missing.</param>
    /// <param name="body">Renderer of the body; null if it is missing.</param>
    public SceneObject? CreateDormCharacterGameObject(CharacterCompleteAssetMenu? characterAsset, out Renderer? face, out Renderer? body)
    {
        (face, body) = (null, null);
        if (InstantiateCharacterGameObject(characterAsset?.baseAssetMenu?.basePrefab) is not { } model) return null;
        SetSoftness(model, characterAsset!);
        face = CopyMaterial(GetFaceRenderer(model), characterAsset!.faceMat);
        body = CopyMaterial(GetBodyRenderer(model), characterAsset.bodyMat);
        return model;
    }

    /// <summary>
    /// Creates a transparent copy of a model (the phantom). It shows where the unit would stand after its action. The copy is hidden at first.
    /// </summary>
    public async Task CreatePhantom(CharacterModel model, CharacterCompleteAssetMenu characterAsset)
    {
        var (shader, shapeShader) = await Tools.WhenAll(LoadShader("Character_SB_Phantom.shader"), LoadShader("Character_SB_PhantomShape.shader"));
        if (CreateCharacterModel(characterAsset, "NoName", true) is not { } phantom) return;
        phantom.SetBattleAnimator(characterAsset);
        phantom.CharacterGameObject.Get<CapsuleCollider>()!.DestroyNow();

        // Add the face and the patterns of the clothes to the transparent copy of the model (the phantom). They need a second material.
        var shape = new Material(shapeShader!);
        foreach (var renderer in phantom.CharacterGameObject.GetAllBelow<ModelRenderer>())
        {
            renderer.Material!.Shader = shader!;
            SetPhantomMaterialParameters(renderer.Material);
            renderer.SharedMaterials.Add(shape);
        }
        phantom.CharacterGameObject.ActiveSelf = false;
        model.SetPhantom(phantom);

        static Task<Shader?> LoadShader(string key) => AddressableTools.LoadAssetAsync<Shader>(key, ReleaseMode.DontRelease);
    }

    public SceneObject? InstantiateCharacterGameObject(SceneObject? template) => template.OrNull()?.Copy();

    public Renderer? GetFaceRenderer(SceneObject model) => GetRenderer(model, "Root/Face");

    public Renderer? GetBodyRenderer(SceneObject model) => GetRenderer(model, "Root/Body");

    public Renderer? GetTransparentRenderer(SceneObject model) => GetRenderer(model, "Root/Transparent");

    public Renderer? GetWeaponRenderer(SceneObject weapon) => GetRenderer(weapon, "Root/Weapon");

    /// <summary>
    /// Finds the objects in a model to which effects and weapons can be attached, in the order of <see cref="BodyParts"/>. A missing one is null. If two
    /// objects have the same name, the later one is used.
    /// </summary>
    public Transform?[] GetBodyParts(SceneObject model)
    {
        var points = new Transform?[EFFECT_POINT.Length];
        Transform? hips = null;
        Search(model.Transform);
        points[(int)BodyParts.Hip] ??= hips;
        return points;

        void Search(Transform part)
        {
            if (!part.Object.ActiveSelf) return;
            if (Array.IndexOf(EFFECT_POINT, part.Name) is >= 0 and var point) points[point] = part;
            if (part.Name is "Hips" or "Hip") hips ??= part;
            foreach (var child in part.Children) Search(child);
        }
    }

    public SceneObject? CreateWeaponGameObject(SceneObject? template, Material? material, SceneObject? effect, out Renderer? renderer)
    {
        renderer = null;
        if (template.OrNull()?.Copy() is not { } weapon) return null;
        if (weapon.Child("Root/loc_E_Weapon") is { } point) effect.OrNull()?.Copy(point);
        renderer = CopyMaterial(GetWeaponRenderer(weapon), material);
        return weapon;
    }

    /// <summary>Sets the width of a unit's outline while scenery hides the unit. Without the outline, the player would not know where the unit is.</summary>
    public void SetMaterialParameters(Material? material) => material?.Set("_OutlineWidth_Blocked", 2);

    void SetPhantomMaterialParameters(Material material)
    {
        var colors = ConfigTools.BattleRouteConfig.anotherConfig;
        material.Set("_GhostColor", colors.An_InGhostColor);
        material.Set("_TintColor", colors.An_InTintColor);
        SetMaterialParameters(material);
    }

    SceneObject? CreateWeapon(WeaponCompleteAssetMenu? asset, Transform?[] points, BodyParts hand, out Renderer? renderer)
    {
        var weapon = CreateWeaponGameObject(asset?.weaponBaseAssetMenu?.basePrefab, asset?.weaponMaterials, asset?.effect, out renderer);
        weapon?.Transform.SetParent(points[(int)hand] ?? points[(int)BodyParts.Hip], keepWorld: false);
        SetMaterialParameters(renderer?.Material);
        return weapon;
    }

    /// <summary>Skins can share a model, but each has its own softness of hair and clothes.</summary>
    static void SetSoftness(SceneObject model, CharacterCompleteAssetMenu skin)
    {
        if (skin.softness.Count == 0) return;
        foreach (var bone in model.GetAllBelow<SpringBone>())
            if (skin.softness.TryGetValue(bone.Root!.Name, out var softness)) bone.Softness = softness;
    }

    /// <summary>Adds the area in which the model reacts to taps.</summary>
    static void AddTouchArea(SceneObject model, CylinderCollider cylinder)
    {
        var area = model.Add<CapsuleCollider>();
        (area.Center, area.Radius, area.Height) = (cylinder.center, cylinder.radius, cylinder.height);
    }

    static Renderer? GetRenderer(SceneObject model, string path) => model.Child(path)?.Get<Renderer>();

    /// <summary>Gives a renderer its own copy of a material. Returns null if the renderer or the material is missing.</summary>
    static Renderer? CopyMaterial(Renderer? renderer, Material? material)
    {
        if (renderer is null || material is null) return null;
        renderer.Material = material.Copy();
        return renderer;
    }
}
