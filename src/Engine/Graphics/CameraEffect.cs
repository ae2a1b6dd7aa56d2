namespace Engine;

/// <summary>Changes the image that the camera on the same object has rendered. Several effects are applied one after the other.</summary>
public abstract class CameraEffect : Component
{
    /// <summary>Renders <paramref name="source"/> with the effect into <paramref name="target"/>. The target already contains the same image.</summary>
    public virtual void Apply(Texture source, RenderTexture target) { }

    /// <summary>
    /// Returns a material with the shader: the given one if it already uses the shader, or a new one. If the shader is missing or does not compile, disables
    /// the effect and returns null.
    /// </summary>
    protected Material? Prepare(Shader? shader, Material? material)
    {
        if (shader.OrNull() is { IsUsable: true }) return material.OrNull() is { } current && current.Shader == shader ? current : new Material(shader!);
        Log.Warning($"The effect {GetType().Name} on {Name} was disabled, because its shader has an error.");
        Enabled = false;
        return null;
    }
}
