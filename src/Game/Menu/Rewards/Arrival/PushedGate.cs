/*
 * Approach lights the window and brings the shadow up in two quick moves; Open then slides the
 * doors apart.
 */
using System.Collections;

namespace Kelto;

/// <summary>A gate that a running unit pushes open.</summary>
public sealed class PushedGate : MoonGate
{
    [Authored] public AudioClip doorSound = null!;

    public override bool HasClosedEyes => false;

    public override IEnumerator Approach()
    {
        yield return Wait.Seconds(0.1f);
        LightUp(0.2f);
        MoveShadow(0.62f, 0.5f, 0.1f);
        yield return Wait.Seconds(0.1f);
        MoveShadow(1, 0.85f, 0.25f);
        // The last move takes 0.25 seconds, so the shadow stands still for 0.17.
        yield return Wait.Seconds(0.42f);
    }

    public override void Open()
    {
        Play(openSound);
        Play(doorSound);
        foreach (var door in doors) door.SlideApart(0.25f);
    }
}
