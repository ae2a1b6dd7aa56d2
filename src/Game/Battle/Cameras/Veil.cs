namespace Kelto.BattleScene;

/// <summary>Lets a piece of scenery give way to whoever is behind it. A trace of it stays as long as they fight, as nobody can run through it.</summary>
public sealed class Veil : Component
{
    const float Trace = 0.25f, Pace = 4;

    /// <summary>What came back between two steps would flicker.</summary>
    const float Patience = 0.6f;

    float presence = 1, trace, end;

    public bool IsFaded => Clock.Time < end;

    /// <summary>Called as long as somebody is behind it.</summary>
    /// <param name="isGone">No trace of it stays.</param>
    public void GiveWay(bool isGone) => (trace, end) = (isGone ? 0 : Trace, Clock.Time + Patience);

    protected override void OnUpdate()
    {
        var goal = IsFaded ? trace : 1;
        if (presence == goal) return;
        presence += Math.Clamp(goal - presence, -Pace * Clock.Delta, Pace * Clock.Delta);
        foreach (var shape in Object.GetAllBelow<ModelRenderer>()) shape.Material?.Set("_Presence", presence);
    }
}
