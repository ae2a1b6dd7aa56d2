namespace Engine;

/// <summary>
/// Plays the states of a controller on an object and its children. Members that the current state does not animate keep their authored values.
/// Activating the object restarts the first state. Disabling the component keeps the current pose.
/// </summary>
public sealed class Animator : Component
{
    readonly Dictionary<string, float> values = [];
    readonly List<string> triggers = [];
    readonly Dictionary<string, float> lengths = [];
    readonly Dictionary<AnimatorState, StateBehaviour[]> behaviours = [];
    LayerPlayer[]? layers;
    Rig? rig;
    Pose defaultPose = new(0);
    Pose pose = new(0);

    /// <summary>
    /// The states that the animator plays. A new controller starts with its first state. If the controller is null, the object has its authored pose.
    /// </summary>
    [Authored]
    public AnimatorController? Controller
    {
        get;
        set
        {
            if (ReferenceEquals(field, value)) return;
            ClearState();
            field = value;
        }
    }

    [Authored] public float Speed { get; set; } = 1;

    /// <summary>Called for each clip marker that is reached, with its name, such as "step" or "land".</summary>
    public Action<string>? MarkerReached { get; set; }

    LayerPlayer[] Layers => layers ??= Prepare();

    /// <summary>Returns the current state of a layer. During a transition, this is the new state.</summary>
    public StateInfo State(int layer = 0) => layer < Layers.Length ? Layers[layer].State : new StateInfo("", "", 0, 0, 1, false);

    /// <summary>
    /// Returns the time of a clip marker such as "hit", in seconds from the start of the state. Null if the state or the marker does not exist.
    /// </summary>
    /// <param name="number">Which of several markers with the same name, starting at 1.</param>
    public float? GetMarkerTime(string state, string marker, int number = 1)
    {
        foreach (var layer in Controller?.Layers ?? [])
            if (layer.Find(state) is { } found) return found.GetMarkerTime(marker, number);
        return null;
    }

    /// <summary>Returns the duration of a state in seconds; 0 if it does not exist.</summary>
    public float GetLength(string state)
    {
        foreach (var layer in Controller?.Layers ?? [])
            if (layer.Find(state) is { Motions: [var motion, ..] } found) return motion.Clip.Length / found.Speed;
        return 0;
    }

    /// <summary>
    /// Starts a state immediately, without a cross-fade, and discards all triggers that wait for its layer. If several layers have a state with this name, only
    /// the first layer plays it. An unknown state is ignored.
    /// </summary>
    /// <param name="from">Where to start, as a fraction (0 to 1) of the state.</param>
    public void Play(string state, float from = 0) => CrossFade(state, 0, from);

    public void CrossFade(string state, float seconds, float from = 0)
    {
        foreach (var layer in Layers)
        {
            if (layer.Find(state) is not { } found) continue;
            triggers.RemoveAll(trigger => !Array.Exists(Layers, other => other != layer && other.Find(trigger) is not null));
            layer.Enter(found, from, seconds);
            return;
        }
    }

    /// <summary>
    /// Sets a trigger. In the next frame, it starts the state with this name, or allows a transition that waits for this trigger. Several triggers are used in
    /// the order in which they were set.
    /// </summary>
    public void SetTrigger(string name)
    {
        lengths.Remove(name);
        if (Controller is { } controller && controller.Triggers.Contains(name) && !triggers.Contains(name)) triggers.Add(name);
    }

    /// <summary>
    /// Sets a trigger like <see cref="SetTrigger(string)"/>. The state then plays faster or slower than its clip, so that it takes the given time in seconds.
    /// </summary>
    public void SetTrigger(string name, float seconds)
    {
        SetTrigger(name);
        lengths[name] = MathF.Max(seconds, 0.01f);
    }

    public void ResetTrigger(string name)
    {
        triggers.Remove(name);
        lengths.Remove(name);
    }

    public void ResetTriggers()
    {
        triggers.Clear();
        lengths.Clear();
    }

    public float GetFloat(string name) => values.GetValueOrDefault(name);

    public void SetFloat(string name, float value)
    {
        if (Controller is { } controller && controller.Parameters.Contains(name)) values[name] = value;
    }

    public void SetInt(string name, int value) => SetFloat(name, value);

    /// <summary>Returns all behaviours of a type, from all states. They belong to this animator only.</summary>
    public IEnumerable<T> GetBehaviours<T>() where T : class
        => Controller is null ? [] : Controller.Layers.SelectMany(layer => layer.States).SelectMany(BehavioursOf).OfType<T>();

    /// <summary>Advances the states and shows the new pose immediately.</summary>
    public void Advance(float seconds)
    {
        foreach (var layer in Layers) layer.Advance(seconds * Speed);
        Show();
    }

    protected override void OnDisabled()
    {
        if (Object.ActiveInHierarchy) return;
        ResetTriggers();
        foreach (var layer in layers ?? []) layer.Restart();
    }

    protected override void OnAnimate() => Advance(Clock.Delta);

    internal StateBehaviour[] BehavioursOf(AnimatorState state)
    {
        if (!behaviours.TryGetValue(state, out var copies)) behaviours[state] = copies = Array.ConvertAll(state.Behaviours, Copier.CopyRecord);
        return copies;
    }

    /// <summary>
    /// Returns the duration in seconds that <see cref="SetTrigger(string, float)"/> has requested for a state, and removes the request. Null if there was none.
    /// </summary>
    internal float? TakeRequestedLength(AnimatorState state) => lengths.Remove(state.Name, out var seconds) ? seconds : null;

    /// <summary>Returns the first state of a layer for which a trigger is set, and resets the trigger. Null if there is none.</summary>
    internal AnimatorState? TakeTrigger(LayerPlayer layer)
    {
        for (var i = 0; i < triggers.Count; i++)
        {
            if (layer.Find(triggers[i]) is not { } state) continue;
            triggers.RemoveAt(i);
            return state;
        }
        return null;
    }

    internal bool IsMet(Transition transition)
    {
        foreach (var condition in transition.Conditions)
            if (!triggers.Contains(condition.Parameter) && !condition.IsMet(GetFloat(condition.Parameter))) return false;
        return true;
    }

    internal void UseTriggers(Transition transition)
    {
        foreach (var condition in transition.Conditions) triggers.Remove(condition.Parameter);
    }

    void Show()
    {
        pose.CopyValues(defaultPose);
        foreach (var layer in Layers) layer.Show(pose);
        rig?.Apply(pose);
    }

    /// <summary>Creates the players of the layers at the first use, not when the controller is set, because children may still be added until then.</summary>
    LayerPlayer[] Prepare()
    {
        if (Controller is not { } controller) return [];
        rig = new Rig(Object, controller.Clips);
        (defaultPose, pose) = (rig.NewPose(), rig.NewPose());
        return [.. controller.Layers.Select((layer, i) => new LayerPlayer(this, layer, i, rig))];
    }

    void ClearState()
    {
        foreach (var layer in layers ?? []) layer.Restart();
        rig?.Apply(defaultPose);
        (layers, rig) = (null, null);
        values.Clear();
        ResetTriggers();
        behaviours.Clear();
    }
}
