namespace Engine;

/// <summary>
/// A drawing that consists of movable parts, with named animations. A <see cref="PuppetRenderer"/> on the same object shows it in the scene, a
/// <see cref="PuppetImage"/> in the UI.
/// </summary>
public sealed class Puppet : Component
{
    // Duration of the cross-fade between two animations, in seconds.
    const float Fade = 0.15f;

    readonly SortedDictionary<int, PuppetTrack> tracks = [];
    readonly List<(PuppetTrack Track, int Times)> ended = [];
    List<PuppetPart> parts = [];
    Rig? rig;
    Pose restPose = new(0);
    Pose pose = new(0);
    Pose fadeFrom = new(0);
    float fadeTime;

    /// <summary>The animations of the puppet: one for each clip of this controller.</summary>
    [Authored] public AnimatorController? Moves { get; set; }

    /// <summary>Animation that loops from the moment in which the puppet appears.</summary>
    [Authored] public string? First { get; set; }

    /// <summary>The colors of all parts are multiplied by this color.</summary>
    [Authored] public Color Color { get; set; } = Color.White;

    public float Alpha
    {
        get => Color.A;
        set => Color = Color with { A = value };
    }

    /// <summary>Rectangle around all parts in their current pose, relative to this object.</summary>
    public Rect Area
    {
        get
        {
            var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
            Matrix4x4.Invert(Transform.World, out var toLocal);
            Span<Vector3> corners = stackalloc Vector3[4];
            foreach (var part in Parts)
            {
                if (!GetCorners(part, toLocal, corners)) continue;
                foreach (var corner in corners) (min, max) = (Vector2.Min(min, new Vector2(corner.X, corner.Y)), Vector2.Max(max, new Vector2(corner.X, corner.Y)));
            }
            return max.X < min.X ? default : new Rect(min, max - min);
        }
    }

    internal Texture? Texture => Parts.Find(part => part.Sprite.OrNull() is not null)?.Sprite!.Texture;

    List<PuppetPart> Parts => parts.Count > 0 ? parts : parts = [.. GetAllBelow<PuppetPart>(withInactive: true).OrderBy(part => part.Order)];

    /// <summary>
    /// Plays an animation on a track, and ends the previous animation of this track. Higher tracks override lower ones, but only the parts that they animate.
    /// </summary>
    /// <param name="from">Where the first cycle starts, as a fraction from 0 to 1.</param>
    public PuppetTrack Play(string animation, bool loops = false, int track = 0, float from = 0)
    {
        if (tracks.Count > 0)
        {
            fadeFrom.CopyFrom(pose);
            fadeTime = 0;
        }
        return tracks[track] = new PuppetTrack(Moves?.Clip(animation), loops, from);
    }

    /// <summary>
    /// Selects alternative drawings for all parts by their names. Each part shows the first of these drawings that it has. A part without any of them shows its
    /// default drawing.
    /// </summary>
    public void SetLooks(params IReadOnlyList<string> names)
    {
        foreach (var part in Parts) part.CurrentLook = names.Select(name => Array.Find(part.Looks, look => look.Name == name)).FirstOrDefault(static look => look is not null);
    }

    protected override void OnEnabled()
    {
        // Start at a random time. Otherwise several puppets that appear together would breathe and blink in sync.
        if (First is { } first && tracks.Count == 0) Play(first, loops: true, from: Chance.Between(0f, 1f));
    }

    protected override void OnAnimate()
    {
        if (rig is null && Moves is { } moves)
        {
            rig = new Rig(Object, moves.Clips);
            (restPose, pose, fadeFrom, fadeTime) = (rig.NewPose(), rig.NewPose(), rig.NewPose(), Fade);
        }
        fadeTime += Clock.Delta;
        pose.CopyValues(restPose);
        foreach (var track in tracks.Values)
        {
            if (track.Advance(Clock.Delta) is > 0 and var times) this.ended.Add((track, times));
            if (track.Clip is { } clip) rig!.Sample(clip, track.IsOver ? clip.Length : track.Time % clip.Length, pose);
        }
        if (fadeTime < Fade) rig?.Fade(fadeFrom, restPose, fadeTime / Fade, pose);
        rig?.Apply(pose);

        // Copy the list, because a listener may start another animation.
        if (this.ended.Count == 0) return;
        var ended = this.ended.ToArray();
        this.ended.Clear();
        foreach (var (track, times) in ended)
            for (var i = 0; i < times; i++) track.Complete();
    }

    /// <summary>Adds the visible parts as triangles, in the coordinates of another object.</summary>
    internal void AddTo(TriangleList triangles, Matrix4x4 toTarget, Color tint)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        foreach (var part in Parts)
        {
            if (!GetCorners(part, toTarget, corners)) continue;
            var uv = part.CurrentSprite!.Uv;
            var color = (part.Color * Color * tint).ToBytes();
            var first = triangles.AddVertex(corners[0], new Vector2(uv.Min.X, uv.Max.Y), color);
            triangles.AddVertex(corners[1], uv.Min, color);
            triangles.AddVertex(corners[2], new Vector2(uv.Max.X, uv.Min.Y), color);
            triangles.AddVertex(corners[3], uv.Max, color);
            triangles.AddQuadIndices(first);
        }
    }

    /// <summary>
    /// Returns the corners of a part in the order lower left, upper left, upper right, lower right. Returns false if the part is not visible.
    /// </summary>
    static bool GetCorners(PuppetPart part, in Matrix4x4 toTarget, Span<Vector3> corners)
    {
        if (!part.IsRunning || part.Color.A <= 0 || part.CurrentSprite.OrNull() is not { } sprite || sprite.Texture.OrNull() is null) return false;
        var partToTarget = part.Transform.World * toTarget;
        var half = sprite.Size / 2;
        var middle = part.CurrentLook?.Offset ?? part.Offset;
        corners[0] = Vector3.Transform(new Vector3(middle - half, 0), partToTarget);
        corners[1] = Vector3.Transform(new Vector3(middle + half with { X = -half.X }, 0), partToTarget);
        corners[2] = Vector3.Transform(new Vector3(middle + half, 0), partToTarget);
        corners[3] = Vector3.Transform(new Vector3(middle + half with { Y = -half.Y }, 0), partToTarget);
        return true;
    }
}
