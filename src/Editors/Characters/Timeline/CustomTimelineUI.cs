using System.Collections;
using System.Globalization;
using RTE.CharacterEditor;

namespace RTE;

/// <summary>Timeline of an animation, with pictures of the character and all keyframes. It controls a <see cref="MotionPlayer"/>.</summary>
public sealed class CustomTimelineUI : Component
{
    const float PoseMargin = 16;

    MotionPlayer player = null!;
    MotionKeys? motion;

    [Authored] public Button first = null!;
    [Authored] public Button play = null!;
    [Authored] public Button last = null!;
    [Authored] public Toggle loop = null!;
    [Authored] public Toggle snap = null!;
    [Authored] public Text now = null!;
    [Authored] public Text total = null!;
    [Authored] public SceneObject playSign = null!;
    [Authored] public SceneObject pauseSign = null!;
    [Authored] public TimeRuler ruler = null!;
    [Authored] public RectTransform playhead = null!;
    [Authored] public List<RawImage> pose = [];

    /// <summary>Tracks of the timeline: first four for effects, then one each for sounds, weapons and faces.</summary>
    [Authored] public List<KeyTrack> track = [];

    /// <summary>Camera that renders only the character, for the pictures on the timeline.</summary>
    [Authored] public Camera? film;

    public Action<AnimatorStateKey>? Chosen { get; set; }

    public Action<AnimatorStateKey>? Moved { get; set; }

    public Action<KeyLane, float>? Added { get; set; }

    public float Now => TimeAt(player.Time / (motion?.Length ?? 1));

    public void Show(MotionPlayer shown, MotionKeys? of, KeyLane[] lanes, AnimatorStateKey? chosen)
    {
        player = shown;
        foreach (var row in track) row.Object.ActiveSelf = false;
        if (of is null) return;
        foreach (var lane in lanes)
            track[lane.Kind == KeyKind.Effect ? Math.Max((int)lane.Part - 1, 0) : (int)lane.Kind + 3].Show(lane, of.Length, chosen, this);
        if (of == motion) return;
        motion = of;
        ruler.Length = of.Length;
        total.Value = $"/ {Say(of.Length)} 秒";
        StartPoses();
    }

    public void Mark(AnimatorStateKey? key)
    {
        foreach (var row in track) row.Mark(key);
    }

    /// <summary>Converts a position on the timeline (0 to 1) to a time in seconds. If snapping is on, the time is rounded to 0.01 seconds.</summary>
    public float TimeAt(float share)
    {
        var time = Math.Clamp(share, 0, 1) * (motion?.Length ?? 0);
        return snap.IsOn ? MathF.Round(time, 2) : time;
    }

    /// <summary>Renders the pictures again, because the animation or the character may have changed while the timeline was hidden.</summary>
    protected override void OnEnabled() => StartPoses();

    protected override void OnStarted()
    {
        first.Clicked = () => player.Time = 0;
        last.Clicked = () => player.Time = player.Motion?.Length ?? 0;
        play.Clicked = Play;
        loop.Changed = isOn => player.Loops = isOn;
        ruler.Moved = share =>
        {
            player.IsPlaying = false;
            player.Time = TimeAt(share);
        };
    }

    protected override void OnUpdate()
    {
        if (player?.Motion is not { } shown) return;
        if (Input.WasPressed(Key.Space) && InputField.Focused is null && !Questions.AreOpen) Play();
        now.Value = player.Time.ToString("0.00", CultureInfo.InvariantCulture);
        (playSign.ActiveSelf, pauseSign.ActiveSelf) = (!player.IsPlaying, player.IsPlaying);
        playhead.AnchoredPosition = playhead.AnchoredPosition with { X = ruler.PlaceOf(player.Time / shown.Length) };
    }

    protected override void OnDestroyed()
    {
        foreach (var image in pose) image.Picture?.Destroy();
    }

    void Play()
    {
        if (!player.IsPlaying && player.Time >= player.Motion?.Length) player.Restart();
        else player.IsPlaying = !player.IsPlaying;
    }

    void StartPoses()
    {
        Routines.StopAll(this);
        if (motion is not null) this.StartRoutine(TakePoses(motion));
    }

    /// <summary>Renders the pictures of the character, one in each frame, so that the tool stays responsive.</summary>
    IEnumerator TakePoses(MotionKeys of)
    {
        foreach (var (i, image) in pose.Index())
        {
            film!.Target = image.Picture as RenderTexture ?? new RenderTexture("Pose", 116, 168);
            player.Peek(of.Length * i / (pose.Count - 1), film.Draw);
            image.Picture = film.Target;
            image.Rect.AnchoredPosition = new Vector2(Math.Clamp(ruler.PlaceOf(i / (pose.Count - 1f)), PoseMargin, ruler.Rect.Width - PoseMargin), 0);
            yield return null;
        }
    }

    static string Say(float seconds) => seconds.ToString("0.##", CultureInfo.InvariantCulture);
}
