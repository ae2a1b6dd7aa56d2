namespace Engine;

/// <summary>Plays the states of one layer for one animator.</summary>
sealed class LayerPlayer
{
    readonly Animator animator;
    readonly AnimatorLayer layer;
    readonly int index;
    readonly Rig rig;
    readonly Pose pose;
    readonly Pose clipPose;
    readonly Pose fadeFrom;
    readonly float[] weights;
    AnimatorState state;
    float? wantedLength;
    bool isRunning;
    double cycles;
    float fadeLength;
    float fadeTime;
    int framesSinceTrigger;

    public LayerPlayer(Animator animator, AnimatorLayer layer, int index, Rig rig)
    {
        (this.animator, this.layer, this.index, this.rig) = (animator, layer, index, rig);
        (pose, clipPose, fadeFrom) = (rig.NewPose(), rig.NewPose(), rig.NewPose());
        weights = new float[layer.States.Max(state => state.Motions.Length)];
        state = layer.States[0];
        UpdateWeights();
    }

    public StateInfo State => new(layer.Name, state.Name, (float)cycles, Length, state.Speed, state.Loops);

    float Length
    {
        get
        {
            if (wantedLength is { } wanted) return wanted;
            // A state without clips takes one second.
            if (state.Motions.Length == 0) return 1 / state.Speed;
            var length = 0f;
            for (var i = 0; i < state.Motions.Length; i++) length += weights[i] * state.Motions[i].Clip.Length;
            return length / state.Speed;
        }
    }

    public AnimatorState? Find(string name) => layer.Find(name);

    /// <summary>Ends the current state and starts another one. The pose cross-fades from the current one.</summary>
    public void Enter(AnimatorState next, float from, float seconds)
    {
        End();
        fadeFrom.CopyFrom(pose);
        (state, cycles, fadeLength, fadeTime) = (next, from, seconds, 0);
        wantedLength = animator.TakeRequestedLength(next);
        Start();
    }

    /// <summary>Resets the layer to its first state, which starts with the next call of <see cref="Advance"/>.</summary>
    public void Restart()
    {
        End();
        (state, wantedLength, cycles, fadeLength) = (layer.States[0], null, 0, 0);
        UpdateWeights();
    }

    public void Advance(float seconds)
    {
        if (!isRunning) Start();
        UpdateWeights();
        var previousCycles = cycles;
        cycles += seconds / Length;
        fadeTime += seconds;
        if (state.Motions.Length > 0) state.Motions[0].Clip.CallEvents(animator.Object, previousCycles, cycles, animator.MarkerReached);
        foreach (var behaviour in animator.BehavioursOf(state)) behaviour.OnUpdate(animator, State, index);
        StartNextState();
    }

    /// <summary>Calculates the pose of this layer. Properties that the clips of its state do not animate keep their values from the lower layers.</summary>
    public void Show(Pose lowerPose)
    {
        pose.CopyValues(lowerPose);
        var time = (float)(state.Loops ? cycles % 1 : Math.Min(cycles, 1));
        var total = 0f;
        for (var i = 0; i < state.Motions.Length; i++)
        {
            if (weights[i] == 0) continue;
            total += weights[i];
            clipPose.CopyValues(lowerPose);
            rig.Sample(state.Motions[i].Clip, time * state.Motions[i].Clip.Length, clipPose);
            rig.Mix(pose, clipPose, weights[i] / total);
        }
        if (fadeTime < fadeLength) rig.Fade(fadeFrom, lowerPose, fadeTime / fadeLength, pose);
        rig.Mix(lowerPose, pose, layer.Weight);
    }

    void Start()
    {
        isRunning = true;
        UpdateWeights();
        foreach (var behaviour in animator.BehavioursOf(state)) behaviour.OnEnter(animator, State, index);
    }

    void End()
    {
        if (!isRunning) return;
        isRunning = false;
        foreach (var behaviour in animator.BehavioursOf(state)) behaviour.OnExit(animator, State, index);
    }

    /// <summary>
    /// Starts another state if a trigger is set, if the conditions of a transition are met, or if the current state has ended and names the next one. If
    /// several of these are true, the first in this order counts.
    /// </summary>
    void StartNextState()
    {
        framesSinceTrigger++;
        if (animator.TakeTrigger(this) is { } triggered)
        {
            // Some callers set a trigger in every frame until its state plays. These calls count as one.
            var isRepeated = triggered == state && (state.Loops || framesSinceTrigger == 1);
            if (!isRepeated) Enter(triggered, 0, triggered.Fade);
            framesSinceTrigger = 0;
            return;
        }
        var transition = FindPossible(layer.FromAny) ?? FindPossible(state.Transitions);
        if (transition is not null) animator.UseTriggers(transition);
        var name = transition?.To ?? (state.Loops || cycles < 1 ? null : state.Next);
        if (name is not null && Find(name) is { } next) Enter(next, 0, transition?.Fade ?? next.Fade);
    }

    Transition? FindPossible(Transition[] transitions)
    {
        foreach (var transition in transitions)
            if (transition.To != state.Name && cycles >= transition.After && animator.IsMet(transition)) return transition;
        return null;
    }

    /// <summary>
    /// Calculates the weight of each clip of the state. The nearer the blend parameters are to the values of another clip, the lower is the weight.
    /// With a single parameter, only the two clips next to its value are blended.
    /// </summary>
    void UpdateWeights()
    {
        var motions = state.Motions;
        if (motions.Length <= 1)
        {
            if (motions.Length == 1) weights[0] = 1;
            return;
        }
        var blendPosition = new Vector2(animator.GetFloat(state.BlendBy[0]), state.BlendBy.Length > 1 ? animator.GetFloat(state.BlendBy[1]) : 0);
        var total = 0f;
        for (var i = 0; i < motions.Length; i++)
        {
            weights[i] = 1;
            for (var j = 0; j < motions.Length; j++)
            {
                if (i == j) continue;
                var offset = motions[j].At - motions[i].At;
                weights[i] = MathF.Min(weights[i], Math.Clamp(1 - Vector2.Dot(blendPosition - motions[i].At, offset) / offset.LengthSquared(), 0, 1));
            }
            total += weights[i];
        }
        for (var i = 0; i < motions.Length; i++) weights[i] /= total;
    }
}
