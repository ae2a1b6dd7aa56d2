using System.Collections;

namespace Kelto;

/// <summary>The face and the gestures of a living picture: its mood, where it looks, and whether it speaks.</summary>
public sealed class Countenance : Component
{
    const int SpeechTrack = 1, SleepTrack = 2;

    /// <summary>The eyes are closed by then.</summary>
    const float HalfBlink = 0.07f;

    const float ArmSwing = -14;

    /// <summary>A face that takes no blink but springs open.</summary>
    const string Startled = "surprise";

    /// <summary>How far the head sinks in a mood and she leans forward, in degrees, and how many seconds that takes.</summary>
    static readonly Dictionary<string, (float Head, float Lean, float Seconds)> bearings = new()
    {
        ["smile"] = (3, -0.5f, 0.3f), ["joy"] = (-5, -1.2f, 0.25f), ["grin"] = (-4, 0.8f, 0.25f), ["wry"] = (4.5f, -1, 0.3f), [Startled] = (-4, -2, 0.08f),
        ["anger"] = (4, 2, 0.15f), ["resolve"] = (4, 1.2f, 0.15f), ["worry"] = (6, 0.8f, 0.5f),
    };

    /// <summary>Moods in which the last word stays on her lips. Else she closes them, or she would smile at what is grave.</summary>
    static readonly HashSet<string> cheerful = ["smile", "joy", "grin", "wry", Startled];

    /// <summary>What goes through her when a strong mood begins.</summary>
    static readonly Dictionary<string, string> stirrings = new() { ["joy"] = "Laugh", [Startled] = "Surprise", ["anger"] = "Flare", ["worry"] = "Sigh" };

    /// <summary>Moods in which she has her weapon in hand even while others talk, and her face then.</summary>
    static readonly Dictionary<string, string> armed = new() { ["ready"] = "resolve", ["armed"] = "" };

    string mood = "";
    bool looksRight;
    (bool Speaks, bool HasSpoken) speech;

    /// <summary>Whether she has put her weapon away to talk.</summary>
    public bool IsAtEase { get; set; }

    Puppet Puppet => field ??= GetBelow<Puppet>()!;

    Transform? Stance => field ??= Transform.Child("Root/stance");

    /// <summary>Swings her free arm, and the other one where no weapon goes with it.</summary>
    Transform? Gesture => field ??= Stance?.Child("body/gesture");

    Transform? OtherGesture => field ??= Stance?.Child("body/other-gesture");

    Transform? Gaze => field ??= Stance?.Child("body/gaze");

    Transform? Bearing => field ??= Gaze?.Child("bearing");

    /// <summary>Changes the face while she blinks, so that nobody sees two of them.</summary>
    public void Turn(string newMood, bool toRight, bool atOnce)
    {
        if (!atOnce && (mood, looksRight) == (newMood, toRight)) return;
        var stirring = mood == newMood ? null : stirrings.GetValueOrDefault(newMood);
        (mood, looksRight) = (newMood, toRight);
        Routines.StopAll(this);
        var (head, lean, seconds) = bearings.GetValueOrDefault(armed.GetValueOrDefault(mood, mood), (0, 0, 0.25f));
        Bearing?.TurnTo(Angles.About(Vector3.UnitZ, head), atOnce ? 0 : seconds).With(Ease.OutCubic);
        Stance?.TurnTo(Angles.About(Vector3.UnitZ, looksRight ? -lean : lean), atOnce ? 0 : seconds * 1.6f).With(Ease.OutCubic);
        if (atOnce) Show(atOnce);
        else this.StartRoutine(ChangeFace(stirring));
    }

    /// <param name="hasSpoken">Her words can still be read.</param>
    public void Speak(bool isSpeaking, bool hasSpoken = false)
    {
        if (speech == (isSpeaking, hasSpoken)) return;
        speech = (isSpeaking, hasSpoken);
        Puppet.Play(hasSpoken && cheerful.Contains(mood) ? "Spoken" : "Talk", loops: isSpeaking, SpeechTrack);
    }

    public void Startle() => PlayOnce("Surprise");

    public void ShutEyes() => Puppet.Play("Asleep", loops: true, SleepTrack);

    public void OpenEyes() => Puppet.Play("Blink", loops: false, SleepTrack);

    /// <summary>What was about to change when she was hidden has changed when she is seen again.</summary>
    protected override void OnEnabled() => Show(atOnce: true);

    IEnumerator ChangeFace(string? stirring)
    {
        if (mood != Startled)
        {
            PlayOnce("Blink");
            yield return Wait.Seconds(HalfBlink);
        }
        Show(atOnce: false);
        if (stirring is not null) PlayOnce(stirring);
    }

    void PlayOnce(string animation) => Puppet.Play(animation).Completed += () => Puppet.Play("Idle", loops: true);

    /// <summary>An arm that does something else arrives there from below.</summary>
    void Show(bool atOnce)
    {
        var (arm, other) = (Gesture?.Object.GetBelow<PuppetPart>(), OtherGesture?.Object.GetBelow<PuppetPart>());
        var (armBefore, otherBefore) = (arm?.Worn, other?.Worn);
        Puppet.Wear(armed.TryGetValue(mood, out var face) ? [face] : IsAtEase ? ["ease_" + mood, "ease", mood] : [mood]);
        if (Gaze is { } gaze) gaze.LocalScale = new Vector3(looksRight ? -1 : 1, 1, 1);
        // A hand that does something else holds no weapon. It is gone then, or seen where she wears it.
        if (IsAtEase && Stance?.Child("body/weapon") is { } weapon)
            weapon.Object.ActiveSelf = other?.Worn is null || weapon.Object.Get<PuppetPart>()!.Worn is not null;
        if (atOnce) return;
        if (arm?.Worn != armBefore) Swing(Gesture!, ArmSwing);
        if (other?.Worn != otherBefore) Swing(OtherGesture!, -ArmSwing);
    }

    static void Swing(Transform arm, float from)
    {
        arm.LocalRotation = Angles.About(Vector3.UnitZ, from);
        arm.TurnTo(Quaternion.Identity, 0.35f).With(Ease.OutBack);
    }
}
