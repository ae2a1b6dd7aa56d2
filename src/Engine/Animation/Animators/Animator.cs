namespace Engine;

/// <summary>
/// Moves an object and what is below it through the states of a controller. What a state does not move stands as it was authored.
/// It starts anew when its object is activated; disabled, it holds the pose.
/// </summary>
public sealed class Animator : Component
{
    readonly Dictionary<string, float> values = [];
    readonly List<string> triggers = [];
    readonly Dictionary<string, float> lengths = [];
    readonly Dictionary<AnimatorState, StateBehaviour[]> behaviours = [];
    LayerPlayer[]? players;
    Rig? rig;
    Pose still = new(0);
    Pose pose = new(0);

    /// <summary>Can be exchanged at any time: it begins in its first states. Without one everything stands as it was authored.</summary>
    [Authored]
    public AnimatorController? Controller
    {
        get;
        set
        {
            if (ReferenceEquals(field, value)) return;
            Drop();
            field = value;
        }
    }

    [Authored] public float Speed { get; set; } = 1;

    /// <summary>Hears the name of every mark that a clip passes: "step", "land".</summary>
    public Action<string>? Marked { get; set; }

    LayerPlayer[] Layers => players ??= Prepare();

    /// <summary>The newest state of a layer, from the moment in which it begins to take over.</summary>
    public StateInfo State(int layer = 0) => layer < Layers.Length ? Layers[layer].State : new StateInfo("", "", 0, 0, 1, false);

    /// <summary>How many seconds into a state a mark of its clip comes: "hit", "land". Null where there is no such state or mark.</summary>
    public float? TimeOf(string state, string mark, int number = 1)
    {
        foreach (var layer in Controller?.Layers ?? [])
            if (layer.Find(state) is { } found) return found.TimeOf(mark, number);
        return null;
    }

    /// <summary>How many seconds a state takes; 0 where there is none of that name.</summary>
    public float LengthOf(string state)
    {
        foreach (var layer in Controller?.Layers ?? [])
            if (layer.Find(state) is { Motions: [var motion, ..] } found) return motion.Clip.Length / found.Speed;
        return 0;
    }

    /// <summary>Goes to a state at once, on the first layer that has it, whatever was called before. Unknown ones change nothing.</summary>
    /// <param name="from">In shares of the state.</param>
    public void Play(string state, float from = 0) => CrossFade(state, 0, from);

    public void CrossFade(string state, float seconds, float from = 0)
    {
        foreach (var layer in Layers)
        {
            if (layer.Find(state) is not { } found) continue;
            triggers.RemoveAll(called => !Array.Exists(Layers, other => other != layer && other.Find(called) is not null));
            layer.Enter(found, from, seconds);
            return;
        }
    }

    /// <summary>Enters the state of that name, or opens a transition. Several are used in the order in which they were set.</summary>
    public void SetTrigger(string name)
    {
        lengths.Remove(name);
        if (Controller is { } controller && controller.Triggers.Contains(name) && !triggers.Contains(name)) triggers.Add(name);
    }

    /// <summary>The same for a state that is to take so many seconds this time, faster or slower than its clip.</summary>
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
        if (Controller is { } controller && controller.Values.Contains(name)) values[name] = value;
    }

    public void SetInt(string name, int value) => SetFloat(name, value);

    /// <summary>This animator's own, of all its states.</summary>
    public IEnumerable<T> GetBehaviours<T>() where T : class
        => Controller is null ? [] : Controller.Layers.SelectMany(layer => layer.States).SelectMany(BehavioursOf).OfType<T>();

    /// <summary>Moves on by hand and shows the pose at once.</summary>
    public void Advance(float seconds)
    {
        foreach (var layer in Layers) layer.Advance(seconds * Speed);
        Show();
    }

    protected override void OnDisabled()
    {
        if (Object.ActiveInHierarchy) return;
        ResetTriggers();
        foreach (var layer in players ?? []) layer.Restart();
    }

    protected override void OnAnimate() => Advance(Clock.Delta);

    internal StateBehaviour[] BehavioursOf(AnimatorState state)
    {
        if (!behaviours.TryGetValue(state, out var own)) behaviours[state] = own = Array.ConvertAll(state.Behaviours, Copier.CopyRecord);
        return own;
    }

    /// <summary>How long a state that is entered now has been asked to take.</summary>
    internal float? TakeLength(AnimatorState state) => lengths.Remove(state.Name, out var seconds) ? seconds : null;

    /// <summary>The state of a layer that a trigger calls for; the trigger is used up.</summary>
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

    internal bool Holds(Transition way)
    {
        foreach (var condition in way.Conditions)
            if (!triggers.Contains(condition.Parameter) && !condition.Holds(GetFloat(condition.Parameter))) return false;
        return true;
    }

    internal void UseTriggers(Transition way)
    {
        foreach (var condition in way.Conditions) triggers.Remove(condition.Parameter);
    }

    void Show()
    {
        pose.TakeUnmoved(still);
        foreach (var layer in Layers) layer.Show(pose);
        rig?.Show(pose);
    }

    /// <summary>Done when first needed, so that the object may still be put together after the controller is set.</summary>
    LayerPlayer[] Prepare()
    {
        if (Controller is not { } controller) return [];
        rig = new Rig(Object, controller.Clips);
        (still, pose) = (rig.NewPose(), rig.NewPose());
        return [.. controller.Layers.Select((layer, i) => new LayerPlayer(this, layer, i, rig))];
    }

    void Drop()
    {
        foreach (var layer in players ?? []) layer.Restart();
        rig?.Show(still);
        (players, rig) = (null, null);
        values.Clear();
        ResetTriggers();
        behaviours.Clear();
    }
}
