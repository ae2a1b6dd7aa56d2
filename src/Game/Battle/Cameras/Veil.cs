namespace Kelto.BattleScene;

/// <summary>Lets a piece of scenery give way to whoever is behind it. A trace of it stays as long as they fight, as nobody can run through it.</summary>
public sealed class Veil : Component
{
    const float Trace = 0.3f, Pace = 4;

    /// <summary>What is behind glass has to be there first.</summary>
    const int AfterEffects = 3100;

    /// <summary>What came back between two steps would flicker.</summary>
    const float Patience = 0.6f;

    static readonly Shader painted = Shader.BuiltIn("Painted"), glassy = Shader.BuiltIn("Glassy");

    float presence = 1, trace, end;

    public bool IsFaded => Clock.Time < end;

    /// <summary>Called as long as somebody is behind it.</summary>
    /// <param name="isGone">No trace of it stays.</param>
    /// <param name="isAtOnce">After a cut nobody has seen it before.</param>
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
