using System.Collections;

namespace Kelto;

/// <summary>Lets the face below its object blink, as long as it looks calm: whoever is angry or in pain keeps her face.</summary>
public sealed class Blink : Component
{
    const string DIFFUSE = "_Diffuse";

    static readonly FaceExpressionBattle[] steps = [FaceExpressionBattle.Face5, FaceExpressionBattle.Face6, FaceExpressionBattle.Face5];

    Renderer? face;
    FaceExpressionBattle shown;
    bool isBlinking;

    // Or all who stand together would blink as one.
    readonly int delay = Chance.Between(0, 240);

    /// <summary>How many times it may begin in 60 frames. Whoever blinks every second looks tired.</summary>
    [Authored] public float frequency = 0.25f;

    /// <summary>The seconds that it takes.</summary>
    [Authored] public float waitTime = 0.2f;

    /// <summary>The face between two blinks. Whoever changes it shows it herself.</summary>
    public FaceExpressionBattle Resting
    {
        get;
        set => field = shown = value;
    }

    /// <summary>What has begun goes on to its end.</summary>
    public bool IsStopBlink { get; set; }

    bool IsCalm => face?.Material is { } material && material.Get<Vector4>(DIFFUSE + "_Offset") == new Vector4(Tools.GetFaceOffset(shown), 0, 0);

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
        (isBlinking, shown) = (false, Resting);
    }

    void Show(FaceExpressionBattle step)
    {
        Tools.ChangeFace(face?.Material, step, DIFFUSE);
        shown = step;
    }
}
