namespace Kelto;

// Fades the model out when it would hide something more important.
public sealed partial class CharacterModel
{
    public const float FadeSeconds = 0.2f;

    static Shader? fading;

    /// <summary>Original shaders of the materials that are transparent now.</summary>
    readonly Dictionary<Material, Shader> usual = [];

    float presence = 1;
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

    public static async Task LoadFading()
        => fading = await AddressableTools.LoadAssetAsync<Shader>("Character_Fading.shader", ReleaseMode.DontRelease);

    /// <summary>False if the model is hidden or completely faded out.</summary>
    public bool IsDrawn => isShown && presence > 0;

    /// <summary>Shows or hides the model at once. Effects stay visible, except those of status effects.</summary>
    public void EnabledRenderer(bool enabled)
    {
        isShown = enabled;
        foreach (var shape in shapes) shape.Enabled = IsDrawn;
        if (wasDrawn == IsDrawn) return;
        wasDrawn = IsDrawn;
        DrawnChanged?.Invoke();
    }

    void Fade()
    {
        Tweens.Stop(shapes);
        Tweens.Value(presence, IsFaded ? 0 : 1, FadeSeconds, Thin).For(shapes);
    }

    void Thin(float left)
    {
        if (CharacterGameObject.IsDestroyed || fading is null) return;
        presence = left;
        EnabledRenderer(isShown);
        foreach (var shape in shapes)
        {
            if (shape.Material is not { } material) continue;
            if (left < 1 && material.Shader != fading) (usual[material], material.Shader) = (material.Shader, fading);
            else if (left == 1 && usual.Remove(material, out var shader)) material.Shader = shader;
            material.Set("_Presence", left);
        }
    }
}
