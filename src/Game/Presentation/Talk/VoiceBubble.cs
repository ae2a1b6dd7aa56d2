using System.Collections;

namespace Kelto.MainScene;

/// <summary>Speech bubble for one line. It disappears after a while, or when the next line begins.</summary>
public sealed class VoiceBubble : Component
{
    const float GrowSeconds = 0.3f, SecondsShown = 3;

    static readonly Vector3 folded = new(0.1f, 0.1f, 1);

    [Authored] public Text voiceText = null!;

    Action? ended;

    /// <summary>Shows a line in the bubble.</summary>
    /// <param name="onEnd">Runs when the line ends or is interrupted.</param>
    public void Show(string line, Action onEnd)
    {
        var isMoving = Object.ActiveSelf && Transform.LocalScale != Vector3.One;
        Stop();
        ended = onEnd;
        voiceText.Value = line;
        if (!isMoving) Transform.LocalScale = folded;
        Object.ActiveSelf = true;
        this.StartRoutine(Stand());
    }

    /// <summary>Hides the bubble immediately.</summary>
    public void HideImmediately()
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
        var onEnd = ended;
        ended = null;
        onEnd?.Invoke();
    }
}
