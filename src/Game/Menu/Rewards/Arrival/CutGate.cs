using System.Collections;

namespace Kelto;

/// <summary>A gate that a new unit cuts open with one strike. Before that, the unit's shadow stands still behind the paper window.</summary>
public sealed class CutGate : MoonGate
{
    /// <summary>The parts of the gate above and below the cut.</summary>
    [Authored] public RectTransform upper = null!, lower = null!;
    [Authored] public Image cut = null!;
    [Authored] public AudioClip swingSound = null!, fallSound = null!;

    public override IEnumerator Approach()
    {
        yield return Wait.Seconds(0.1f);
        LightUp(0.7f);
        yield return Wait.Seconds(0.7f);
        MoveShadow(1, 0, 0);
        MoveShadow(1, 0.9f, 0.2f);
        yield return Wait.Seconds(0.3f);
        Play(openSound);
        yield return Wait.Seconds(0.3f);
        Play(swingSound);
        cut.Object.ActiveSelf = true;
        cut.FillTo(1, 0.06f).With(Ease.Linear);
        yield return Wait.Seconds(0.14f);
    }

    public override void Open()
    {
        Play(fallSound);
        cut.Object.ActiveSelf = true;
        cut.FadeTo(0, 0.2f);
        upper.SlideTo(new Vector2(-60, 700), 0.4f).With(Ease.InQuad);
        lower.SlideTo(new Vector2(60, -700), 0.4f).With(Ease.InQuad);
    }
}
