/*
 * Checks when a Director starts, plays, pauses and stops the behaviours of its timeline, and which
 * object an animation track moves. NoteTrack, NoteClip and Note form a small timeline that writes
 * each callback to a shared log. Make clears the log and builds the director; the test then steps
 * the world, and Expect compares the entries and empties the log for the next stage.
 */
namespace Engine.Tests;

public class TimelineTests
{
    /// <summary>
    /// Static because the notes are made by the timeline and hold no reference to the test. xUnit
    /// runs the tests of one class one after another, so they do not mix their entries.
    /// </summary>
    static readonly List<string> log = [];

    class NoteTrack : TimelineTrack
    {
        /// <summary>
        /// Hands the track's name to the clip. It must happen before the clip's Make, which puts
        /// the name into the note.
        /// </summary>
        protected internal override void Prepare(TimelineClip clip) => ((NoteClip)clip).Lane = Name;
    }

    class NoteClip : TimelineClip
    {
        [Authored] public Note Note = new();
        public string Lane = "";

        protected internal override TimelineBehaviour Make(SceneObject owner)
        {
            // Works on a copy, since renaming the authored note would add the prefix again each
            // time the timeline is played.
            var note = Copy(Note);
            note.Name = $"{owner.Name}.{Lane}.{note.Name}";
            return note;
        }
    }

    class Note : TimelineBehaviour
    {
        [Authored] public string Name = "";

        protected internal override void OnStarted() => log.Add($"{Name} starts");
        protected internal override void OnPlay() => log.Add($"{Name} plays");
        protected internal override void OnFrame(float time, float length) => log.Add($"{Name} {time:0.00}/{length:0.00}");
        protected internal override void OnPause() => log.Add($"{Name} pauses");
        protected internal override void OnStopped() => log.Add($"{Name} stops");
    }

    static Director Make(params TimelineTrack[] tracks)
    {
        log.Clear();
        var director = new SceneObject("Root").Add<Director>();
        director.Timeline = new Timeline { Tracks = [.. tracks] };
        return director;
    }

    /// <summary>
    /// Emptying the log makes each call cover only what happened since the one before, and a call
    /// without arguments demands silence.
    /// </summary>
    static void Expect(params string[] expected)
    {
        Assert.Equal(expected, log);
        log.Clear();
    }

    [Fact]
    public void ClipRunsBetweenItsStartAndEnd()
    {
        using var world = new World();
        var director = Make(
            new NoteTrack { Name = "fx", Clips = [new NoteClip { Start = 0.5f, Length = 0.5f, Note = new Note { Name = "a" } }] },
            new NoteTrack { Name = "fx", Clips = [new NoteClip { Start = 1.1f, Length = 0.1f, Note = new Note { Name = "b" } }, new NoteClip { Start = 1.5f, Length = 0.5f }] });
        // The latest end of a clip counts: 1.5 + 0.5 = 2.
        Assert.Equal(2, director.Duration);
        director.Play();
        world.Step(1, 0.25f);
        // All behaviours start at once, though at 0.25 seconds no clip has been reached.
        Expect("Root.fx.a starts", "Root.fx.b starts", "Root.fx. starts");
        world.Step(2, 0.25f);
        Expect("Root.fx.a plays", "Root.fx.a 0.00/0.50", "Root.fx.a 0.25/0.50");
        world.Step(2, 0.25f);
        // The frames fall at 1.0 and 1.25. Clip b lies between them, from 1.1 to 1.2, and must
        // still play, get one frame at its end and pause.
        Expect("Root.fx.a 0.50/0.50", "Root.fx.a pauses", "Root.fx.b plays", "Root.fx.b 0.10/0.10", "Root.fx.b pauses");
        world.Step(1, 0.25f);
        director.Stop();
        // Stopping in the middle of a clip pauses it first, then stops every behaviour, even those
        // that ended long ago.
        Expect("Root.fx. plays", "Root.fx. 0.00/0.50", "Root.fx. pauses", "Root.fx.a stops", "Root.fx.b stops", "Root.fx. stops");
        Assert.Equal((false, 0), (director.IsPlaying, director.Time));
        world.Step();
        Expect();

        director.Time = 1.6f;
        director.Play();
        // Play shows the current time at once, without waiting for a step: 1.6 - 1.5 = 0.10.
        Assert.Equal("Root.fx. 0.10/0.50", log[^1]);
        // 1.6 + 2 * 0.25 passes the duration of 2, so the director ends by itself.
        world.Step(2, 0.25f);
        Assert.False(director.IsPlaying);
    }

    [Fact]
    public void AnimationPlaysOnObjectBoundToTrack()
    {
        using var world = new World();
        var reader = new ClipReader();
        reader.Read("clip up 1\n0 . move 0\n1 . move 0 4 0 linear", "test");
        var director = Make(new AnimationTrack { Name = "Animation Track", Clips = [new AnimationPart { Clip = reader.Clips[0] }] });
        var other = new SceneObject("other");
        Assert.Null(director.GetBinding("Animation Track"));
        director.SetBinding("Animation Track", other.Add<Animator>());
        director.Play();
        world.Step(2, 0.25f);
        // Half a second of a linear rise to 4 gives 2 on the bound object, and the director stays
        // in place.
        Assert.Equal((2, 0), (other.Transform.Position.Y, director.Transform.Position.Y));
        // Without a binding the track moves the director's own object. The second run begins at
        // zero, so 0.25 seconds give 1, and the other object stays at 2.
        director.SetBinding("Animation Track", null);
        director.Play();
        world.Step(1, 0.25f);
        Assert.Equal((2, 1), (other.Transform.Position.Y, director.Transform.Position.Y));
    }
}
