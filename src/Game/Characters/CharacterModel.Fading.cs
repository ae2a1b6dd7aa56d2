namespace Kelto;

// This part of the class fades the model out while it hides a more important unit.
public sealed partial class CharacterModel
{
    public const float FadeSeconds = 0.2f;

    static Shader? fading;

    /// <summary>To fade out, a material temporarily gets another shader. This dictionary contains the original ones, to restore them afterwards.</summary>
    readonly Dictionary<Material, Shader> originalShaders = [];

    float opacity = 1;
    bool isShown = true, wasDrawn = true;

    /// <summary>Raised when the model becomes visible or invisible, see <see cref="IsDrawn"/>.</summary>
    public event Action? DrawnChanged;

    /// <summary>
    /// Set to true to fade the model out, and to false to fade it in again. A model that was hidden by <see cref="EnabledRenderer"/> stays hidden.
    /// </summary>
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

    /// <summary>True if the model is visible: it was not hidden by <see cref="EnabledRenderer"/> and has not faded out completely.</summary>
    public bool IsDrawn => isShown && opacity > 0;

    /// <summary>Shows or hides the model at once. The effects of its status effects are hidden together with it, other effects stay visible.</summary>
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
