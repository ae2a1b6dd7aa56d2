namespace RTE.CharacterEditor;

/// <summary>Shows a model at any moment of a movement, or lets it run, with all that happens beside it. Several movements follow each other.</summary>
public sealed class MotionPlayer : Component
{
    CharacterModel? model;
    IReadOnlyList<MotionKeys> motions = [];
    int index;
    float time;

    /// <summary>The keys up to there have had their moment.</summary>
    float reached;

    public MotionKeys? Motion => index < motions.Count ? motions[index] : null;

    /// <summary>In seconds from its start. Setting it leads there without a sound.</summary>
    public float Time
    {
        get => time;
        set
        {
            time = Math.Clamp(value, 0, Motion?.Length ?? 0);
            // What is due there comes when it goes on.
            reached = time - 0.0001f;
            Settle();
            Pose();
        }
    }

    public bool IsPlaying { get; set; } = true;

    public bool Loops { get; set; } = true;

    /// <summary>Whether she has her weapons in hand where no key says otherwise.</summary>
    public bool IsArmed { get; set; } = true;

    /// <summary>Which effects of an attack are seen.</summary>
    public BattleFXMainType Attack { get; set; }

    public void Show(CharacterModel? shown, params IReadOnlyList<MotionKeys> played)
    {
        (model, motions) = (shown, played);
        Begin(0);
    }

    /// <summary>Goes on with another model in the place of the one before.</summary>
    public void Take(CharacterModel? next)
    {
        model = next;
        Renew();
        Settle();
    }

    /// <summary>From the start of the first one.</summary>
    public void Restart()
    {
        Begin(0);
        IsPlaying = true;
    }

    /// <summary>Keys have been added, or act otherwise.</summary>
    public void Renew()
    {
        if (model is not null) Motion?.Bind(model);
    }

    /// <summary>Lets a picture be taken of another moment.</summary>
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
        // Before its first moment, so that this comes as well.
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

    /// <summary>Face and weapons as they are by then.</summary>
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
        // At its very end it would go on to the next state.
        animator.Play(motion.Name, Math.Min(time / motion.Length, 0.9999f));
        animator.Advance(0);
    }
}
