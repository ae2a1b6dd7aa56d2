namespace Kelto;

/// <summary>Puts the moving pictures of units on screens.</summary>
[Unbuilt]
public static class SpineTools
{
    public enum CamOSizeType
    {
        MainScene,
    }

    public static Task<SceneObject?> GetSpinePrefab(string i_assetMenuName) => AddressableTools.LoadAssetAsync<SceneObject>(i_assetMenuName + "_SpineModel", ReleaseMode.Default);

    public static SpineObj CreateSpineObjWithRenderTexture(SceneObject i_spinePrefab, int i_sortingOrder, SceneObject i_imageTarget, CamOSizeType i_oSizeType)
    {
        var picture = i_spinePrefab.Copy(i_imageTarget);
        picture.Transform.LocalScale = new Vector3(0.45f, 0.45f, 1);
        picture.SetLayer(Layers.Number("3DTo2D"), withDescendants: true);
        var eye = new SceneObject("2DCam", i_imageTarget).Add<Camera>();
        eye.Transform.LocalPosition = new Vector3(0, 0, -100);
        (eye.IsOrthographic, eye.OrthographicSize, eye.Mask) = (true, i_imageTarget.Rect.Height / 2 * i_imageTarget.Transform.WorldScale.Y, Layers.Mask("3DTo2D"));
        (eye.Clear, eye.Background) = (CameraClear.Color, Color.Clear);
        eye.Target = new RenderTexture("renderTexture", (int)i_imageTarget.Rect.Width, (int)i_imageTarget.Rect.Height);
        var image = i_imageTarget.GetOrAdd<RawImage>();
        (image.Picture, image.TakesHits) = (eye.Target, false);
        var portrait = picture.Add<SpineObj>();
        portrait.spineCamera = eye;
        return portrait;
    }
}
