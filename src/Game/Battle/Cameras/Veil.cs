namespace Kelto.BattleScene;

/// <summary>Lets a piece of scenery give way to whoever is behind it. A trace of it stays, as nobody can run through it.</summary>
public sealed class Veil : Component
{
    const float Trace = 0.25f, Pace = 4;

    /// <summary>What came back between two steps would flicker.</summary>
    const float Patience = 0.6f;

    float presence = 1, end;

    public bool IsFaded => Clock.Time < end;

    /// <summary>Called as long as somebody is behind it.</summary>
    public void GiveWay() => end = Clock.Time + Patience;

    protected override void OnUpdate()
    {
        var goal = IsFaded ? Trace : 1;
        if (presence == goal) return;
        presence += Math.Clamp(goal - presence, -Pace * Clock.Delta, Pace * Clock.Delta);
        foreach (var shape in Object.GetAllBelow<ModelRenderer>()) shape.Material?.Set("_Presence", presence);
    }
}
