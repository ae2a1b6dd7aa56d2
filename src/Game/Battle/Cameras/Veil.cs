namespace Kelto.BattleScene;

/// <summary>
/// Fades an object of the scenery while it hides a unit. During an attack, the object stays faintly visible, because units cannot run through it.
/// </summary>
public sealed class Veil : Component
{
    const float Trace = 0.3f, Pace = 4;

    /// <summary>Position of transparent scenery in the render queue. It is rendered after everything that can be visible through it.</summary>
    const int AfterEffects = 3100;

    /// <summary>Time for which the scenery stays faded after the last call of <see cref="GiveWay"/>, in seconds. Without this time, it could flicker.</summary>
    const float Patience = 0.6f;

    static readonly Shader painted = Shader.BuiltIn("Painted"), glassy = Shader.BuiltIn("Glassy");

    float presence = 1, trace, end;

    public bool IsFaded => Clock.Time < end;

    /// <summary>Fades the scenery. Call this method in every frame in which a unit is behind it.</summary>
    /// <param name="isGone">True to hide the scenery completely.</param>
    /// <param name="isAtOnce">True to skip the animation, for example after a cut.</param>
    public void GiveWay(bool isGone, bool isAtOnce)
    {
        (trace, end) = (isGone ? 0 : Trace, Clock.Time + Patience);
        if (isAtOnce) Become(trace);
    }

    protected override void OnUpdate()
    {
        var step = Pace * Clock.Delta;
        Become(presence + Math.Clamp((IsFaded ? trace : 1) - presence, -step, step));
    }

    void Become(float share)
    {
        if (presence == share) return;
        presence = share;
        foreach (var shape in Object.GetAllBelow<ModelRenderer>())
        {
            if (shape.Material is not { } material) continue;
            material.Shader = presence < 1 ? glassy : painted;
            material.Queue = presence < 1 ? AfterEffects : null;
            material.Set("_Presence", presence);
        }
    }
}
