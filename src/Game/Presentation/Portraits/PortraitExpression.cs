using System.Collections;

namespace Kelto;

/// <summary>Facial expression and gestures of an animated portrait.</summary>
public sealed class PortraitExpression : Component
{
    const int SpeechTrack = 1, SleepTrack = 2;

    /// <summary>Time from the start of a blink until the eyes are closed, in seconds.</summary>
    const float TimeToClosedEyes = 0.07f;

    const float ArmSwingAngle = -14;

    /// <summary>Name of the mood that begins at once, without a blink.</summary>
    const string SurpriseMood = "surprise";

    /// <summary>Pose for each mood: rotation of the head downward and of the body forward, in degrees, and the duration of the change, in seconds.</summary>
    static readonly Dictionary<string, (float Head, float Lean, float Seconds)> poses = new()
    {
        ["smile"] = (3, -0.5f, 0.3f), ["joy"] = (-5, -1.2f, 0.25f), ["grin"] = (-4, 0.8f, 0.25f), ["wry"] = (4.5f, -1, 0.3f), [SurpriseMood] = (-4, -2, 0.08f),
        ["anger"] = (4, 2, 0.15f), ["resolve"] = (4, 1.2f, 0.15f), ["worry"] = (6, 0.8f, 0.5f),
    };

    /// <summary>
    /// Moods in which the mouth stays slightly open after a sentence. In other moods it closes, because an open mouth would look like a smile.
    /// </summary>
    static readonly HashSet<string> openMouthMoods = ["smile", "joy", "grin", "wry", SurpriseMood];

    /// <summary>Animation that plays when a mood begins.</summary>
    static readonly Dictionary<string, string> moodAnimations = new() { ["joy"] = "Laugh", [SurpriseMood] = "Surprise", ["anger"] = "Flare", ["worry"] = "Sigh" };

    /// <summary>
    /// Moods in which the character holds its weapon, even during a conversation. The value is the mood with the same facial expression; empty for the neutral
    /// face.
    /// </summary>
    static readonly Dictionary<string, string> weaponMoods = new() { ["ready"] = "resolve", ["armed"] = "" };

    string mood = "";
    bool isFacingRight;
    (bool Speaks, bool HasSpoken) speech;

    /// <summary>True if the character has put its weapon away for a conversation.</summary>
    public bool IsAtEase { get; set; }

    Puppet Puppet => field ??= GetBelow<Puppet>()!;

    Transform? BodyRoot => field ??= Transform.Child("Root/stance");

    /// <summary>Arm that never holds the weapon.</summary>
    Transform? FreeArm => field ??= BodyRoot?.Child("body/gesture");

    /// <summary>Arm that can hold the weapon.</summary>
    Transform? WeaponArm => field ??= BodyRoot?.Child("body/other-gesture");

    Transform? HeadDirection => field ??= BodyRoot?.Child("body/gaze");

    Transform? Head => field ??= HeadDirection?.Child("bearing");

    /// <summary>Changes the mood and the direction. The face changes while the eyes are closed, so that the change is not visible.</summary>
    /// <param name="newMood">For example "joy"; empty for the neutral face.</param>
    /// <param name="isImmediate">True to change without an animation.</param>
    public void SetMood(string newMood, bool toRight, bool isImmediate)
    {
        if (!isImmediate && (mood, isFacingRight) == (newMood, toRight)) return;
        var moodAnimation = mood == newMood ? null : moodAnimations.GetValueOrDefault(newMood);
        (mood, isFacingRight) = (newMood, toRight);
        Routines.StopAll(this);
        var (head, lean, seconds) = poses.GetValueOrDefault(weaponMoods.GetValueOrDefault(mood, mood), (0, 0, 0.25f));
        Head?.TurnTo(Angles.AroundAxis(Vector3.UnitZ, head), isImmediate ? 0 : seconds).With(Ease.OutCubic);
        BodyRoot?.TurnTo(Angles.AroundAxis(Vector3.UnitZ, isFacingRight ? -lean : lean), isImmediate ? 0 : seconds * 1.6f).With(Ease.OutCubic);
        if (isImmediate) Show(isImmediate);
        else this.StartRoutine(ChangeFace(moodAnimation));
    }

    /// <summary>Starts or stops the movement of the mouth.</summary>
    /// <param name="hasSpoken">
    /// True if the character has finished its sentence and the text is still visible. In cheerful moods, the mouth then stays slightly open.
    /// </param>
    public void Speak(bool isSpeaking, bool hasSpoken = false)
    {
        if (speech == (isSpeaking, hasSpoken)) return;
        speech = (isSpeaking, hasSpoken);
        Puppet.Play(hasSpoken && openMouthMoods.Contains(mood) ? "Spoken" : "Talk", loops: isSpeaking, SpeechTrack);
    }

    public void PlaySurprise() => PlayOnce("Surprise");

    public void CloseEyes() => Puppet.Play("Asleep", loops: true, SleepTrack);

    public void OpenEyes() => Puppet.Play("Blink", loops: false, SleepTrack);

    /// <summary>If the portrait was hidden during a change of the mood, complete the change now.</summary>
    protected override void OnEnabled() => Show(isImmediate: true);

    IEnumerator ChangeFace(string? moodAnimation)
    {
        if (mood != SurpriseMood)
        {
            PlayOnce("Blink");
            yield return Wait.Seconds(TimeToClosedEyes);
        }
        Show(isImmediate: false);
        if (moodAnimation is not null) PlayOnce(moodAnimation);
    }

    void PlayOnce(string animation) => Puppet.Play(animation).Completed += () => Puppet.Play("Idle", loops: true);

    /// <summary>Shows the face and the arms for the current mood. If an arm changes its gesture, it swings up from below.</summary>
    void Show(bool isImmediate)
    {
        var (arm, other) = (FreeArm?.Object.GetBelow<PuppetPart>(), WeaponArm?.Object.GetBelow<PuppetPart>());
        var (armBefore, otherBefore) = (arm?.CurrentLook, other?.CurrentLook);
        Puppet.SetLooks(weaponMoods.TryGetValue(mood, out var face) ? [face] : IsAtEase ? ["ease_" + mood, "ease", mood] : [mood]);
        if (HeadDirection is { } gaze) gaze.LocalScale = new Vector3(isFacingRight ? -1 : 1, 1, 1);
        // A hand that makes another gesture cannot hold the weapon. The weapon is then hidden or worn on the body.
        if (IsAtEase && BodyRoot?.Child("body/weapon") is { } weapon)
            weapon.Object.ActiveSelf = other?.CurrentLook is null || weapon.Object.Get<PuppetPart>()!.CurrentLook is not null;
        if (isImmediate) return;
        if (arm?.CurrentLook != armBefore) SwingUp(FreeArm!, ArmSwingAngle);
        if (other?.CurrentLook != otherBefore) SwingUp(WeaponArm!, -ArmSwingAngle);
    }

    static void SwingUp(Transform arm, float startAngle)
    {
        arm.LocalRotation = Angles.AroundAxis(Vector3.UnitZ, startAngle);
        arm.TurnTo(Quaternion.Identity, 0.35f).With(Ease.OutBack);
    }
}
