using System.Collections;

namespace Kelto;

/// <summary>Makes a face blink. The face blinks only while it shows the expression <see cref="Resting"/>.</summary>
public sealed class Blink : Component
{
    const string DIFFUSE = "_Diffuse";

    static readonly FaceExpressionBattle[] steps = [FaceExpressionBattle.Face5, FaceExpressionBattle.Face6, FaceExpressionBattle.Face5];

    Renderer? face;
    FaceExpressionBattle displayedFace;
    bool isBlinking;

    // Characters that were created in the same frame must not blink at the same time.
    readonly int delay = Chance.Between(0, 240);

    /// <summary>Number of blinks in 60 frames.</summary>
    [Authored] public float frequency = 0.25f;

    /// <summary>Duration of a blink, in seconds.</summary>
    [Authored] public float waitTime = 0.2f;

    /// <summary>Facial expression between the blinks. The setter does not change the face; the caller must do that.</summary>
    public FaceExpressionBattle Resting
    {
        get;
        set => field = displayedFace = value;
    }

    /// <summary>True to start no new blink. A blink that has started is completed.</summary>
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
