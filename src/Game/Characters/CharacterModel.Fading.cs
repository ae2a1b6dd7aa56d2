namespace Kelto;

// Fades the model out when it would hide something more important.
public sealed partial class CharacterModel
{
    public const float FadeSeconds = 0.2f;

    static Shader? fading;

    /// <summary>Original shaders of the materials that are transparent now.</summary>
    readonly Dictionary<Material, Shader> originalShaders = [];

    float opacity = 1;
    bool isShown = true, wasDrawn = true;

    /// <summary>Raised when <see cref="IsDrawn"/> changes.</summary>
    public event Action? DrawnChanged;

    /// <summary>True to fade the model out, false to fade it in. It is independent of <see cref="EnabledRenderer"/>.</summary>
    public bool IsFaded
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Fade();
        }
    }

    public static async Task LoadFadingShader()
        => fading = await AddressableTools.LoadAssetAsync<Shader>("Character_Fading.shader", ReleaseMode.DontRelease);

    /// <summary>False if the model is hidden by <see cref="EnabledRenderer"/> or completely faded out.</summary>
    public bool IsDrawn => isShown && opacity > 0;

    /// <summary>Shows or hides the model at once. Effects stay visible, except those of status effects.</summary>
    public void EnabledRenderer(bool enabled)
    {
        isShown = enabled;
        foreach (var shape in renderers) shape.Enabled = IsDrawn;
        if (wasDrawn == IsDrawn) return;
        wasDrawn = IsDrawn;
        DrawnChanged?.Invoke();
    }

    void Fade()
    {
        Tweens.Stop(renderers);
        Tweens.Value(opacity, IsFaded ? 0 : 1, FadeSeconds, SetOpacity).For(renderers);
    }

    void SetOpacity(float newOpacity)
    {
        if (CharacterGameObject.IsDestroyed || fading is null) return;
        opacity = newOpacity;
        EnabledRenderer(isShown);
        foreach (var shape in renderers)
        {
            if (shape.Material is not { } material) continue;
            if (newOpacity < 1 && material.Shader != fading) (originalShaders[material], material.Shader) = (material.Shader, fading);
            else if (newOpacity == 1 && originalShaders.Remove(material, out var shader)) material.Shader = shader;
            material.Set("_Presence", newOpacity);
        }
    }
}
