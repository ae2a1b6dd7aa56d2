namespace Kelto;

/// <summary>Creates animated portraits. They are rendered directly on the screen or into a texture.</summary>
public static class SpineTools
{
    /// <summary>Scale at which the portrait of a unit is as high as the screen.</summary>
    const float _spineScale = 0.4f;

    const string TextureLayer = "3DTo2D";

    /// <summary>Camera settings for each screen, in UI units: half the height that the camera shows, and how far the camera is moved up.</summary>
    static readonly Dictionary<CamOSizeType, (float Size, float Up)> m_oSizeDict = new()
    {
        [CamOSizeType.MainScene] = (540, 0), [CamOSizeType.Illustration] = (540, 0), [CamOSizeType.Illustration_Full] = (540, 0),
        [CamOSizeType.CharacterTools] = (585, 0), [CamOSizeType.CharacterTools_Full] = (540, 0), [CamOSizeType.EndBattle] = (585, 0), [CamOSizeType.Near] = (420, 180),
    };

    public enum CamOSizeType
    {
        MainScene, Illustration, Illustration_Full, CharacterTools, CharacterTools_Full, EndBattle, Near,
    }

    public static string GetSpineAddress(string i_assetMenuName) => i_assetMenuName + "_SpineModel";

    /// <summary>Loads the template of an animated portrait. Returns null if the unit has none.</summary>
    public static Task<SceneObject?> GetSpinePrefab(string i_assetMenuName) => GetSpinePrefabWithAddress(GetSpineAddress(i_assetMenuName));

    public static Task<SceneObject?> GetSpinePrefabWithAddress(string i_address)
        => AddressableTools.LoadAssetAsync<SceneObject>(i_address);

    /// <summary>Creates a portrait that is rendered directly on the screen.</summary>
    public static SpineObj CreateSpineObj(SceneObject i_spinePrefab, int i_sortingOrder, SceneObject i_imageTarget, string i_layerName = "")
        => Create(i_spinePrefab, i_sortingOrder, i_imageTarget, i_layerName == "" ? "UI" : i_layerName);

    /// <summary>Creates a portrait that is rendered into the texture of an image. It can then fade as a whole and be masked.</summary>
    public static SpineObj CreateSpineObjWithRenderTexture(SceneObject i_spinePrefab, int i_sortingOrder, SceneObject i_imageTarget, CamOSizeType i_oSizeType)
    {
        var portrait = Create(i_spinePrefab, i_sortingOrder, i_imageTarget, TextureLayer);
        var (size, offsetY) = m_oSizeDict[i_oSizeType];
        portrait.spineCamera = InitSpineCamera(i_imageTarget, size);
        // Portraits at the same position need different depths, so that each camera renders only its own.
        var depth = new Vector3(0, 0, portrait.InstanceId % 10_000 * 10);
        portrait.Transform.LocalPosition = depth;
        portrait.spineCamera.Transform.LocalPosition = depth with { Y = offsetY };
        if (i_imageTarget.Get<RawImage>() is { Material: { } light } image)
        {
            image.Material = light.Copy();
            portrait.litImage = image;
            portrait.UpdateFaceLight();
        }
        return portrait;
    }

    static SpineObj Create(SceneObject template, int order, SceneObject target, string layer)
    {
        var portrait = template.Copy(target);
        portrait.Transform.LocalScale = new Vector3(_spineScale, _spineScale, 1);
        portrait.SetLayer(Layers.GetIndex(layer));
        var component = portrait.Add<SpineObj>();
        component.SetSortOrder(order);
        return component;
    }

    static Camera InitSpineCamera(SceneObject i_spineImage, float i_orthographicSize)
    {
        var camera = new SceneObject("2DCam", i_spineImage).Add<Camera>();
        camera.IsOrthographic = true;
        camera.OrthographicSize = i_orthographicSize;
        camera.Mask = Layers.GetMask(TextureLayer);
        camera.Background = Color.Clear;
        camera.Object.Add<SpineCameraAdjust>();
        return camera;
    }
}
