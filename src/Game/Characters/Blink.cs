using System.Collections;

namespace Kelto;

/// <summary>Makes a face blink. It only blinks while it shows the expression in <see cref="Resting"/>, not while an animation shows another one.</summary>
public sealed class Blink : Component
{
    const string DIFFUSE = "_Diffuse";

    static readonly FaceExpressionBattle[] steps = [FaceExpressionBattle.Face5, FaceExpressionBattle.Face6, FaceExpressionBattle.Face5];

    Renderer? face;
    FaceExpressionBattle displayedFace;
    bool isBlinking;

    // Random delay, in frames. Without it, characters that were created at the same time would also blink at the same time.
    readonly int delay = Chance.Between(0, 240);

    /// <summary>Number of blinks in 60 frames: 0.25 means one blink every 240 frames.</summary>
    [Authored] public float frequency = 0.25f;

    /// <summary>Duration of a blink, in seconds.</summary>
    [Authored] public float waitTime = 0.2f;

    /// <summary>Facial expression between the blinks. Setting it does not change the face at once; the caller must do that.</summary>
    public FaceExpressionBattle Resting
    {
        get;
        set => field = displayedFace = value;
    }

    /// <summary>Set to true to stop blinking. If the face is just blinking, this blink is completed.</summary>
    public bool IsStopBlink { get; set; }

    bool IsCalm => face?.Material is { } material && material.Get<Vector4>(DIFFUSE + "_Offset") == new Vector4(Tools.GetFaceOffset(displayedFace), 0, 0);

    protected override void OnCreated() => face = Object.Child("Face")?.Get<Renderer>();

    protected override void OnUpdate()
    {
        if (!isBlinking && !IsStopBlink && (Clock.Frame + delay) % (60 / frequency) < 1 && IsCalm) this.StartRoutine(Play());
    }

    protected override void OnDisabled()
    {
        if (isBlinking) End();
    }

    IEnumerator Play()
    {
        isBlinking = true;
        foreach (var step in steps)
        {
            if (!IsCalm) break;
            Show(step);
            yield return Wait.Seconds(waitTime / steps.Length);
        }
        End();
    }

    void End()
    {
        if (IsCalm) Show(Resting);
        (isBlinking, displayedFace) = (false, Resting);
    }

    void Show(FaceExpressionBattle step)
    {
        Tools.ChangeFace(face?.Material, step, DIFFUSE);
        displayedFace = step;
    }
}
