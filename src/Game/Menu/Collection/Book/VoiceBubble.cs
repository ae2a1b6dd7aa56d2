using System.Collections;

namespace Kelto.MainScene;

/// <summary>A line that somebody says. It grows from its tip, stands for a while and goes; another one takes its place.</summary>
public sealed class VoiceBubble : Component
{
    const float GrowSeconds = 0.3f, SecondsShown = 3;

    static readonly Vector3 folded = new(0.1f, 0.1f, 1);

    [Authored] public Text voiceText = null!;

    Action? ended;

    /// <param name="whenEnded">Runs when she falls silent, or is interrupted.</param>
    public void Say(string line, Action whenEnded)
    {
        var isMoving = Object.ActiveSelf && Transform.LocalScale != Vector3.One;
        Stop();
        ended = whenEnded;
        voiceText.Value = line;
        if (!isMoving) Transform.LocalScale = folded;
        Object.ActiveSelf = true;
        this.StartRoutine(Stand());
    }

    /// <summary>Takes it away at once.</summary>
    public void Hush()
    {
        Stop();
        Object.ActiveSelf = false;
    }

    IEnumerator Stand()
    {
        Transform.ScaleTo(1, GrowSeconds);
        yield return Wait.Seconds(SecondsShown);
        Transform.ScaleTo(folded, GrowSeconds).Then(() => Object.ActiveSelf = false);
        End();
    }

    void Stop()
    {
        Routines.StopAll(this);
        Tweens.Stop(Transform);
        End();
    }

    void End()
    {
        var whenEnded = ended;
        ended = null;
        whenEnded?.Invoke();
    }
}
