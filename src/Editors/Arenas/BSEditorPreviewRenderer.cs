using Kelto.AssetMenu;

namespace RTE.BattleSceneEditor;

/// <summary>
/// Shows a character on each starting position of an arena, and marks the selected object in red. Characters are reused where possible.
/// The editor must call the Draw methods in every frame.
/// </summary>
public sealed class BSEditorPreviewRenderer
{
    const string Stand = "Stand01";
    const float AxisHeight = 0.5f, AxisLength = 10;

    static readonly Color markColor = Color.Parse("#ff000078");

    readonly CharacterFactory factory = new();

    /// <summary>Data of all characters that are loaded or still loading, by the name of the character's data asset.</summary>
    readonly Dictionary<string, Task<CharacterCompleteAssetMenu?>> assets = [];
    readonly Dictionary<Transform, SceneObject> characterInstanceDict = [];
    readonly Dictionary<SkinnedMeshRenderer, Material?> targetOriMaterials = [];
    Transform? sbParent, enemyParent, previewModelParent;
    Dictionary<int, List<SceneObject>> sbModelDict = [], enemyModelDict = [];
    bool needResetMaterial;
    string curTargetCharName = "";
    Material? blendMaterial, defaultMaterial;
    SceneObject? outlineTarget;
    MeshRenderer[] outlineTargetMeshFilters = [];
    SkinnedMeshRenderer[] outlineTargetRenderers = [];

    public async Task Initialize()
    {
        (sbModelDict, enemyModelDict) = ([], []);
        previewModelParent = Scenes.FindObject("PreviewCharacters")!.Transform;
        var tables = Task.WhenAll(SabrelPreset.Instance.InitializeAsync(), EnemyPreset.Instance.InitializeAsync());
        if (await RunTimeEditor.LoadAsset<Shader>(BSEditorConstData.EDITOR_BLENDCOLOR_SHADER_PATH) is { } shader)
        {
            blendMaterial = new Material(shader);
            blendMaterial.Set("_Color", markColor);
            blendMaterial.Set("_ColorFactor", 1f);
        }
        defaultMaterial = await RunTimeEditor.LoadAsset<Material>(BSEditorConstData.EDITOR_DEFAULT_MATERIAL_PATH);
        await tables;
    }

    public void Release()
    {
        SetupCharacter(null, null);
        SetupBlendedTarget(null, false);
    }

    /// <summary>
    /// Selects the starting positions on which characters are displayed. The characters on the previous positions are hidden and can be reused.
    /// </summary>
    /// <param name="setSBParent">Parent of the starting positions of the player's units; null if there are none.</param>
    /// <param name="setEnemyParent">Parent of the starting positions of the enemies; null if there are none.</param>
    public void SetupCharacter(Transform? setSBParent, Transform? setEnemyParent)
    {
        (sbParent, enemyParent) = (setSBParent, setEnemyParent);
        foreach (var model in characterInstanceDict.Values) model.ActiveSelf = false;
        characterInstanceDict.Clear();
    }

    public void DrawCharactersPreview() => UpdateCharacterPreview();

    public SceneObject? GetCharacterPreviewModel(Transform setTransform) => characterInstanceDict.GetValueOrDefault(setTransform).OrNull();

    /// <param name="isCharacter">True if the target is a starting position. The character on this position is then marked in red.</param>
    public void SetupBlendedTarget(SceneObject? setTarget, bool isCharacter)
    {
        outlineTarget = setTarget;
        (outlineTargetMeshFilters, outlineTargetRenderers) = ([], []);
        PutBackMaterials();
        needResetMaterial = setTarget is not null && isCharacter;
        if (setTarget is null || isCharacter) return;
        (outlineTargetMeshFilters, outlineTargetRenderers) = ([.. setTarget.GetAllBelow<MeshRenderer>()], [.. setTarget.GetAllBelow<SkinnedMeshRenderer>()]);
    }

    public void DrawBlendedTarget()
    {
        if (outlineTarget.OrNull() is not { ActiveInHierarchy: true } marked || blendMaterial is not { } blend) return;
        foreach (var holder in outlineTargetMeshFilters)
            if (holder.Exists() && holder.Mesh.OrNull() is { } mesh) TemporaryShapes.Draw(mesh, blend, holder.Transform.World, marked.Layer);

        var model = GetCharacterPreviewModel(marked.Transform);
        if (targetOriMaterials.Count > 0 && model?.Name != curTargetCharName)
        {
            PutBackMaterials();
            needResetMaterial = true;
        }
        if (needResetMaterial && model is not null)
        {
            curTargetCharName = model.Name;
            outlineTargetRenderers = [.. model.GetAllBelow<SkinnedMeshRenderer>()];
            foreach (var renderer in outlineTargetRenderers) targetOriMaterials[renderer] = renderer.Material;
        }
        if (targetOriMaterials.Count == 0)
        {
            foreach (var renderer in outlineTargetRenderers)
                if (renderer.Exists() && renderer.BakePose() is { } pose) TemporaryShapes.Draw(pose, blend, renderer.Transform.World, marked.Layer);
        }
        else if (needResetMaterial)
        {
            foreach (var (renderer, own) in targetOriMaterials) renderer.Material = Mark(blend, own);
            needResetMaterial = false;
        }
    }

    /// <summary>Draws the three axes in the middle of the arena, 0.5 metres above the ground.</summary>
    public static void DrawCoordinate(Camera only)
    {
        var origin = new Vector3(0, AxisHeight, 0);
        TemporaryShapes.Line(origin, origin + Vector3.UnitX * AxisLength, Color.Parse("#ff0000"), only: only);
        TemporaryShapes.Line(origin, origin + Vector3.UnitY * AxisLength, Color.Parse("#00ff00"), only: only);
        TemporaryShapes.Line(origin, origin + Vector3.UnitZ * AxisLength, Color.Parse("#0000ff"), only: only);
    }

    void UpdateCharacterPreview()
    {
        if (sbParent.OrNull() is not { } heroines || enemyParent.OrNull() is not { } foes) return;
        foreach (var place in heroines.Children) UpdatePlace(place, isSB: true);
        foreach (var place in foes.Children) UpdatePlace(place, isSB: false);
    }

    void UpdatePlace(Transform place, bool isSB)
    {
        if (place.Object.Get<IDNumber>() is not { } id) return;
        var model = GetCharacterPreviewModel(place);
        if (!place.Object.ActiveInHierarchy)
        {
            model?.ActiveSelf = false;
            return;
        }
        if (model is null || model.Name != PrefabOf(id.number, isSB))
        {
            model?.ActiveSelf = false;
            if ((model = GetCharacterModel(id.number, isSB)) is null)
            {
                characterInstanceDict.Remove(place);
                return;
            }
            characterInstanceDict[place] = model;
        }
        model.ActiveSelf = true;
        (model.Transform.Position, model.Transform.Rotation) = (place.Position, place.Rotation);
    }

    static string? PrefabOf(int presetID, bool isSB)
        => isSB ? SabrelPreset.Instance.Find(presetID)?.prefab : EnemyPreset.Instance.Find(presetID)?.prefab;

    /// <summary>Returns an unused model of the character, or a new one; null if the character does not exist or is still loading.</summary>
    SceneObject? GetCharacterModel(int presetID, bool isSB)
    {
        if (PrefabOf(presetID, isSB) is not { } name) return null;
        var pool = isSB ? sbModelDict : enemyModelDict;
        if (!pool.TryGetValue(presetID, out var models)) pool[presetID] = models = [];
        // Reuse a hidden model, unless it belongs to another starting position.
        if (models.Find(known => !known.ActiveSelf && !characterInstanceDict.ContainsValue(known)) is not { } model)
        {
            if ((model = InstantiateCharacter(name, previewModelParent)) is null) return null;
            models.Add(model);
        }
        model.ActiveSelf = true;
        model.GetBelow<Animator>()?.Play(Stand);
        return model;
    }

    static async Task<CharacterCompleteAssetMenu?> LoadCharacterAssetMenu(string fileName)
    {
        var path = $"{BSEditorConstData.CHARACTER_ASSETMENU_PATH}/{fileName}.asset";
        return RunTimeEditor.FileExists(path) ? await RunTimeEditor.LoadAsset<CharacterCompleteAssetMenu>(path) : null;
    }

    SceneObject? InstantiateCharacter(string prefabName, Transform? setParent)
    {
        if (!assets.TryGetValue(prefabName, out var loading)) assets[prefabName] = loading = LoadCharacterAssetMenu(prefabName);
        if (!loading.IsCompletedSuccessfully || loading.Result is not { } asset || factory.CreateCharacterModel(asset, prefabName, true) is not { } made)
            return null;
        var model = made.CharacterGameObject;
        model.Name = prefabName;
        model.Transform.SetParent(setParent);
        if (asset.faceMat is null) factory.GetFaceRenderer(model)?.Material = defaultMaterial?.Copy();
        if (asset.bodyMat is null) factory.GetBodyRenderer(model)?.Material = defaultMaterial?.Copy();
        made.SetBattleAnimator(asset);
        var (room, solid) = (asset.baseAssetMenu!.cylinderCollider, model.GetOrAdd<CylinderBattleCollider>());
        (solid.center, solid.radius, solid.height) = (room.center, room.radius, room.height);
        return model;
    }

    void PutBackMaterials()
    {
        foreach (var (renderer, own) in targetOriMaterials)
            if (renderer.Exists()) renderer.Material = own;
        targetOriMaterials.Clear();
        (curTargetCharName, outlineTargetRenderers) = ("", []);
    }

    /// <summary>Returns a copy of the red material with the texture of the character.</summary>
    static Material Mark(Material blend, Material? own)
    {
        var marked = blend.Copy();
        marked.Set("_MainTex", own?.Get<Texture>("_Diffuse"));
        if (own?.Has("_Diffuse_Scale") == true) marked.Set("_Diffuse_Scale", own.Get<Vector4>("_Diffuse_Scale"));
        if (own?.Has("_Diffuse_Offset") == true) marked.Set("_Diffuse_Offset", own.Get<Vector4>("_Diffuse_Offset"));
        marked.Set("_ColorFactor", 0f);
        return marked;
    }
}
