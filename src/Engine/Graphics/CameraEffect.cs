namespace Engine;

/// <summary>Changes the picture that the camera on the same object has drawn. Several work one after the other.</summary>
public abstract class CameraEffect : Component
{
    /// <summary>Draws <paramref name="source"/> into <paramref name="target"/>, where it lies already.</summary>
    public virtual void Apply(Texture source, RenderTexture target) { }

    /// <summary>
    /// The material for a shader, made when there is none yet.
    /// Without a shader that the graphics card understands there is none, and the effect switches itself off.
    /// </summary>
    protected Material? Prepare(Shader? shader, Material? material)
    {
        if (shader.OrNull() is { IsUsable: true }) return material.OrNull() is { } known && known.Shader == shader ? known : new Material(shader!);
        Log.Warning($"The effect {GetType().Name} on {Name} is switched off: its shader cannot be used.");
        Enabled = false;
        return null;
    }
}
