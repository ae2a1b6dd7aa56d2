namespace Kelto.BattleScene;

/// <summary>
/// Makes a rock or another object transparent while it hides a unit. During an attack, the object stays faintly visible, so that the player understands why the
/// units run around it.
/// </summary>
public sealed class SceneryFade : Component
{
    const float FaintOpacity = 0.3f, FadeSpeed = 4;

    /// <summary>Render order of transparent scenery. With this high number, it is rendered after everything that can be visible through it.</summary>
    const int TransparentQueue = 3100;

    /// <summary>
    /// Time for which the object stays transparent after the last call of <see cref="Fade"/>, in seconds. Without this time, it could flicker.
    /// </summary>
    const float FadeDuration = 0.6f;

    static readonly Shader painted = Shader.BuiltIn("Painted"), glassy = Shader.BuiltIn("Glassy");

    float opacity = 1, targetOpacity, end;

    public bool IsFaded => Clock.Time < end;

    /// <summary>Makes the object transparent. Call this method in every frame in which the object hides a unit.</summary>
    /// <param name="isGone">True to make it invisible. False to leave it faintly visible.</param>
    /// <param name="isImmediate">True to skip the animation, for example because the camera has jumped to another position.</param>
    public void Fade(bool isGone, bool isImmediate)
    {
        (targetOpacity, end) = (isGone ? 0 : FaintOpacity, Clock.Time + FadeDuration);
        if (isImmediate) SetOpacity(targetOpacity);
    }

    protected override void OnUpdate()
    {
        var step = FadeSpeed * Clock.Delta;
        SetOpacity(opacity + Math.Clamp((IsFaded ? targetOpacity : 1) - opacity, -step, step));
    }

    void SetOpacity(float fraction)
    {
        if (opacity == fraction) return;
        opacity = fraction;
        foreach (var shape in Object.GetAllBelow<ModelRenderer>())
        {
            if (shape.Material is not { } material) continue;
            material.Shader = opacity < 1 ? glassy : painted;
            material.Queue = opacity < 1 ? TransparentQueue : null;
            material.Set("_Presence", opacity);
        }
    }
}
