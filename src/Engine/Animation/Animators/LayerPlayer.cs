namespace Engine;

/// <summary>Where an animator stands in one of its layers.</summary>
sealed class LayerPlayer
{
    readonly Animator animator;
    readonly AnimatorLayer layer;
    readonly int index;
    readonly Rig rig;
    readonly Pose pose;
    readonly Pose part;
    readonly Pose before;
    readonly float[] shares;
    AnimatorState state;
    float? wantedLength;
    bool isInside;
    double passes;
    float fadeLength;
    float faded;
    int sinceCall;

    public LayerPlayer(Animator animator, AnimatorLayer layer, int index, Rig rig)
    {
        (this.animator, this.layer, this.index, this.rig) = (animator, layer, index, rig);
        (pose, part, before) = (rig.NewPose(), rig.NewPose(), rig.NewPose());
        shares = new float[layer.States.Max(state => state.Motions.Length)];
        state = layer.States[0];
        Weigh();
    }

    public StateInfo State => new(layer.Name, state.Name, (float)passes, Length, state.Speed, state.Loops);

    float Length
    {
        get
        {
            if (wantedLength is { } wanted) return wanted;
            // A state that moves nothing lasts a second.
            if (state.Motions.Length == 0) return 1 / state.Speed;
            var length = 0f;
            for (var i = 0; i < state.Motions.Length; i++) length += shares[i] * state.Motions[i].Clip.Length;
            return length / state.Speed;
        }
    }

    public AnimatorState? Find(string name) => layer.Find(name);

    /// <summary>Leaves the state that holds and begins another, out of the pose that is seen now.</summary>
    public void Enter(AnimatorState next, float from, float seconds)
    {
        Leave();
        before.CopyFrom(pose);
        (state, passes, fadeLength, faded) = (next, from, seconds, 0);
        wantedLength = animator.TakeLength(next);
        Begin();
    }

    /// <summary>Back to the first state, which begins when time moves again.</summary>
    public void Restart()
    {
        Leave();
        (state, wantedLength, passes, fadeLength) = (layer.States[0], null, 0, 0);
        Weigh();
    }

    public void Advance(float seconds)
    {
        if (!isInside) Begin();
        Weigh();
        var last = passes;
        passes += seconds / Length;
        faded += seconds;
        if (state.Motions.Length > 0) state.Motions[0].Clip.CallEvents(animator.Object, last, passes, animator.Marked);
        foreach (var behaviour in animator.BehavioursOf(state)) behaviour.OnUpdate(animator, State, index);
        GoOn();
    }

    /// <summary>Lays what the layer shows over a pose.</summary>
    public void Show(Pose below)
    {
        pose.TakeUnmoved(below);
        var time = (float)(state.Loops ? passes % 1 : Math.Min(passes, 1));
        var total = 0f;
        for (var i = 0; i < state.Motions.Length; i++)
        {
            if (shares[i] == 0) continue;
            total += shares[i];
            part.TakeUnmoved(below);
            rig.Sample(state.Motions[i].Clip, time * state.Motions[i].Clip.Length, part);
            rig.Mix(pose, part, shares[i] / total);
        }
        if (faded < fadeLength) rig.Fade(before, below, faded / fadeLength, pose);
        rig.Mix(below, pose, layer.Weight);
    }

    void Begin()
    {
        isInside = true;
        Weigh();
        foreach (var behaviour in animator.BehavioursOf(state)) behaviour.OnEnter(animator, State, index);
    }

    void Leave()
    {
        if (!isInside) return;
        isInside = false;
        foreach (var behaviour in animator.BehavioursOf(state)) behaviour.OnExit(animator, State, index);
    }

    /// <summary>To the next state, if something leads there: a trigger before all else, then a transition, then the end of this one.</summary>
    void GoOn()
    {
        sinceCall++;
        if (animator.TakeTrigger(this) is { } called)
        {
            // A trigger that is set frame after frame until its state plays has called once.
            var isRepeated = called == state && (state.Loops || sinceCall == 1);
            if (!isRepeated) Enter(called, 0, called.Fade);
            sinceCall = 0;
            return;
        }
        var way = OpenOf(layer.FromAny) ?? OpenOf(state.Transitions);
        if (way is not null) animator.UseTriggers(way);
        var name = way?.To ?? (state.Loops || passes < 1 ? null : state.Next);
        if (name is not null && Find(name) is { } next) Enter(next, 0, way?.Fade ?? next.Fade);
    }

    Transition? OpenOf(Transition[] ways)
    {
        foreach (var way in ways)
            if (way.To != state.Name && passes >= way.After && animator.Holds(way)) return way;
        return null;
    }

    /// <summary>
    /// Shares out what is seen among the movements of the state. Each one gives way toward every other as the values near that one;
    /// on a line of values this is the plain mix of the two next to them.
    /// </summary>
    void Weigh()
    {
        var motions = state.Motions;
        if (motions.Length <= 1)
        {
            if (motions.Length == 1) shares[0] = 1;
            return;
        }
        var at = new Vector2(animator.GetFloat(state.BlendBy[0]), state.BlendBy.Length > 1 ? animator.GetFloat(state.BlendBy[1]) : 0);
        var total = 0f;
        for (var i = 0; i < motions.Length; i++)
        {
            shares[i] = 1;
            for (var j = 0; j < motions.Length; j++)
            {
                if (i == j) continue;
                var way = motions[j].At - motions[i].At;
                shares[i] = MathF.Min(shares[i], Math.Clamp(1 - Vector2.Dot(at - motions[i].At, way) / way.LengthSquared(), 0, 1));
            }
            total += shares[i];
        }
        for (var i = 0; i < motions.Length; i++) shares[i] /= total;
    }
}
