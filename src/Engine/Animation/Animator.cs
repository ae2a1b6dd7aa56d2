namespace Engine;

/// <summary>
/// Moves an object and what is below it through the states of a controller. What a state does not move stands as it was authored.
/// It starts anew when its object is activated; disabled, it holds the pose.
/// </summary>
public sealed class Animator : Component
{
    readonly Dictionary<string, float> values = [];
    readonly HashSet<string> knownTriggers = [];
    readonly List<string> triggers = [];
    readonly Dictionary<AnimatorState, StateBehaviour[]> behaviours = [];
    LayerPlayer[] layers = [];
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
            rig?.Show(still);
            field = value;
            Prepare();
        }
    }

    [Authored] public float Speed { get; set; } = 1;

    /// <summary>The same for the same name, to compare with <see cref="StateInfo.NameHash"/>.</summary>
    public static int Hash(string name) => name.GetHashCode();

    /// <summary>The newest state of a layer, from the moment in which it begins to take over.</summary>
    public StateInfo State(int layer = 0) => layer < layers.Length ? layers[layer].State : new StateInfo("", "", 0, 0, 1, false);

    /// <summary>The clips that a layer shows now.</summary>
    public List<AnimationClip> PlayingClips(int layer = 0) => layer < layers.Length ? [.. layers[layer].Clips] : [];

    /// <summary>Goes to a state at once, on the first layer that has it. Unknown ones change nothing.</summary>
    /// <param name="from">In shares of the state.</param>
    public void Play(string state, float from = 0) => CrossFade(state, 0, from);

    public void CrossFade(string state, float seconds, float from = 0)
    {
        foreach (var layer in layers)
        {
            if (layer.Find(state) is not { } found) continue;
            layer.Enter(found, from, seconds);
            return;
        }
    }

    /// <summary>Enters the state of that name, or opens a transition. Several are used in the order in which they were set.</summary>
    public void SetTrigger(string name)
    {
        if (knownTriggers.Contains(name) && !triggers.Contains(name)) triggers.Add(name);
    }

    public void ResetTrigger(string name) => triggers.Remove(name);

    public float GetFloat(string name) => values.GetValueOrDefault(name);

    public int GetInt(string name) => (int)GetFloat(name);

    public bool GetBool(string name) => GetFloat(name) != 0;

    public void SetFloat(string name, float value)
    {
        if (values.ContainsKey(name)) values[name] = value;
    }

    public void SetInt(string name, int value) => SetFloat(name, value);

    public void SetBool(string name, bool value) => SetFloat(name, value ? 1 : 0);

    /// <summary>This animator's own, of all its states.</summary>
    public IEnumerable<T> GetBehaviours<T>() where T : class
        => Controller is null ? [] : Controller.Layers.SelectMany(layer => layer.States).SelectMany(BehavioursOf).OfType<T>();

    /// <summary>Moves on by hand and shows the pose at once.</summary>
    public void Advance(float seconds)
    {
        foreach (var layer in layers) layer.Advance(seconds * Speed);
        Show();
    }

    protected override void OnDisabled()
    {
        if (Object.ActiveInHierarchy) return;
        triggers.Clear();
        foreach (var layer in layers) layer.Restart();
    }

    private protected override void OnAnimate() => Advance(Clock.Delta);

    internal StateBehaviour[] BehavioursOf(AnimatorState state)
    {
        if (!behaviours.TryGetValue(state, out var own)) behaviours[state] = own = [.. state.Behaviours.Select(make => make())];
        return own;
    }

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
        => Array.TrueForAll(way.Conditions, condition => condition.Holds(triggers.Contains(condition.Parameter) ? 1 : GetFloat(condition.Parameter)));

    internal void UseTriggers(Transition way)
    {
        foreach (var condition in way.Conditions) triggers.Remove(condition.Parameter);
    }

    /// <summary>Calls a method of a component beside this one.</summary>
    internal void Call(ClipEvent called)
    {
    }

    void Show()
    {
        pose.TakeUnmoved(still);
        foreach (var layer in layers) layer.Show(pose);
        rig?.Show(pose);
    }

    void Prepare()
    {
        foreach (var layer in layers) layer.Restart();
        layers = [];
        rig = null;
        values.Clear();
        triggers.Clear();
        knownTriggers.Clear();
        behaviours.Clear();
        if (Controller is null) return;

        rig = new Rig(Object, Controller.Clips);
        (still, pose) = (rig.NewPose(), rig.NewPose());
        foreach (var parameter in Controller.Parameters)
            if (parameter.Kind == ParameterKind.Trigger) knownTriggers.Add(parameter.Name);
            else values[parameter.Name] = parameter.Default;
        foreach (var state in Controller.Layers.SelectMany(layer => layer.States)) knownTriggers.Add(state.Name);
        layers = [.. Controller.Layers.Select((layer, i) => new LayerPlayer(this, layer, i, rig))];
    }
}
