namespace RTE.CharacterEditor;

/// <summary>
/// Plays one or more animations on a model, with their effects, sounds, weapons and faces. It can also show the model at a single point in time.
/// </summary>
public sealed class MotionPlayer : Component
{
    CharacterModel? model;
    IReadOnlyList<MotionKeys> motions = [];
    int index;
    float time;

    /// <summary>Time up to which the keyframes were played, in seconds since the start of the animation.</summary>
    float reached;

    public MotionKeys? Motion => index < motions.Count ? motions[index] : null;

    /// <summary>Time since the start of the animation, in seconds. Setting it shows the character at that time, without effects and sounds.</summary>
    public float Time
    {
        get => time;
        set
        {
            time = Math.Clamp(value, 0, Motion?.Length ?? 0);
            // Choose a slightly earlier time, so that keyframes at exactly the current time are played when the animation continues.
            reached = time - 0.0001f;
            Settle();
            Pose();
        }
    }

    public bool IsPlaying { get; set; } = true;

    public bool Loops { get; set; } = true;

    /// <summary>True if the character holds its weapons at the start of an animation. Keyframes can hide and show them.</summary>
    public bool IsArmed { get; set; } = true;

    /// <summary>Kind of attack whose effects are played.</summary>
    public BattleFXMainType Attack { get; set; }

    public void Show(CharacterModel? shown, params IReadOnlyList<MotionKeys> played)
    {
        (model, motions) = (shown, played);
        Begin(0);
    }

    /// <summary>Replaces the model. The new model continues the animation at the point that the previous model had reached.</summary>
    public void Take(CharacterModel? next)
    {
        model = next;
        Renew();
        Settle();
    }

    /// <summary>Plays the animations from the start of the first one.</summary>
    public void Restart()
    {
        Begin(0);
        IsPlaying = true;
    }

    /// <summary>Connects the keyframes to the model again. Must be called after keyframes were added or changed.</summary>
    public void Renew()
    {
        if (model is not null) Motion?.Bind(model);
    }

    /// <summary>Shows the model at another time while a callback runs, for example to render a picture.</summary>
    /// <param name="moment">Time since the start of the animation, in seconds.</param>
    public void Peek(float moment, Action take)
    {
        var now = time;
        time = moment;
        Pose();
        take();
        time = now;
        Pose();
    }

    protected override void OnUpdate()
    {
        if (Motion is null || model is null) return;
        if (IsPlaying) Advance(Clock.Delta);
        Pose();
    }

    void Begin(int next)
    {
        // Start before 0, so that keyframes at 0 are played, too.
        (index, time, reached) = (next, 0, -1);
        Renew();
        Settle();
    }

    void Advance(float seconds)
    {
        time += seconds;
        foreach (var key in Motion!.FindPlayed(Attack))
            if (key.time > reached && key.time <= time) key.action?.Invoke();
        reached = time;
        if (time < Motion.Length) return;
        if (index + 1 < motions.Count) Begin(index + 1);
        else if (Loops) Begin(0);
        else (time, IsPlaying) = (Motion.Length, false);
    }

    /// <summary>Sets the face and the visibility of the weapons for the current time.</summary>
    void Settle()
    {
        if (model is null || Motion is null) return;
        var lasting = Motion.FindPlayed(Attack).Where(static key => key is FaceKey or WeaponKey).ToArray();
        model.ChangeFace(FaceExpressionBattle.Face1);
        foreach (var weapon in (SceneObject?[])[model.LeftWeaponGameObject, model.RightWeaponGameObject]) weapon?.ActiveSelf = IsArmed;
        foreach (var key in lasting)
            if (key.time <= time) key.action?.Invoke();
    }

    void Pose()
    {
        if (model?.Animator is not { } animator || Motion is not { } motion) return;
        animator.Speed = 0;
        // Stay slightly below 1, the end of the animation. At 1, the animator would change to the next state.
        animator.Play(motion.Name, Math.Min(time / motion.Length, 0.9999f));
        animator.Advance(0);
    }
}
