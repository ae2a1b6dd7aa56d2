namespace Kelto.BattleScene;

/// <summary>Draws a line round shapes, over what a camera has drawn.</summary>
public sealed class OutlineEffect : CameraEffect
{
    Shader? shader;
    Material? material;

    /// <param name="shapes">White where they are.</param>
    /// <param name="width">In pixels of a screen that is 1080 high.</param>
    public void Show(Shader lines, RenderTexture shapes, Color color, float width, float power)
    {
        shader = lines;
        if (Prepare(shader, material) is not { } ready) return;
        material = ready;
        material.Set("_Shapes", shapes);
        material.Set("_Line", color);
        var step = width * shapes.Height / 1080;
        material.Set("_Reach", new Vector4(step / shapes.Width, step / shapes.Height, power, 0));
    }

    public override void Apply(Texture source, RenderTexture target)
    {
        if (material is not null) Painter.Copy(source, target, material, 0);
    }
}
