namespace Engine;

/// <summary>
/// Settings of an animator controller, as content files contain them. Each clip automatically becomes a state with the same name, in the order of the clip
/// files. A state needs an entry of its own only if it has special settings.
/// </summary>
sealed class StateMachine : Component
{
    /// <summary>Text of all clip files.</summary>
    [Authored(IsInnerText = true)] public string? Text { get; set; }

    /// <summary>Names of the clip files.</summary>
    [Authored] public string[]? Clips { get; set; }

    [Authored] public float Fade { get; set; } = 0.1f;

    /// <summary>Name of the state that plays at the start. If it is null, this is the state of the first clip.</summary>
    [Authored] public string? First { get; set; }

    [Authored] public List<StateDraft>? State { get; set; }

    [Authored] public List<LayerDraft>? Layer { get; set; }

    [Authored] public List<TransitionDraft>? FromAny { get; set; }

    /// <summary>Creates the controller from these settings and its clips.</summary>
    /// <exception cref="ContentException">A state names a clip that does not exist, or a condition cannot be parsed.</exception>
    public AnimatorController Build(string name, AnimationClip[] clips)
    {
        var upperLayers = Layer ?? [];
        var writtenStates = (State ?? []).Concat(upperLayers.SelectMany(layer => layer.State)).ToArray();
        var usedClips = writtenStates.SelectMany(state => state.Motion).Select(motion => motion.Clip).ToHashSet();
        var implicitStates = clips.Where(clip => !usedClips.Contains(clip.Name) && !Array.Exists(writtenStates, state => state.Name == clip.Name))
            .Select(clip => new StateDraft { Name = clip.Name });
        var clipOrder = Array.ConvertAll(clips, clip => clip.Name);
        var states = (State ?? []).Concat(implicitStates)
            .OrderBy(state => state.Name == First ? -1 : Array.IndexOf(clipOrder, state.Name) is >= 0 and var index ? index : clipOrder.Length);

        AnimatorState[] Make(IEnumerable<StateDraft> drafts) => [.. drafts.Select(state => state.Build(this, clips))];
        return new AnimatorController(name,
        [
            new AnimatorLayer("Base Layer", Make(states)) { FromAny = TransitionDraft.Build(FromAny) },
            .. upperLayers.Select(layer => new AnimatorLayer(layer.Name, Make(layer.State)) { Weight = layer.Weight }),
        ]);
    }
}

/// <summary>Settings of an additional layer, which overrides the base layer.</summary>
sealed class LayerDraft
{
    [Authored] public string Name { get; set; } = "";

    [Authored] public float Weight { get; set; } = 1;

    [Authored] public List<StateDraft> State { get; set; } = [];
}

sealed class StateDraft
{
    [Authored] public string Name { get; set; } = "";

    [Authored] public string[]? BlendBy { get; set; }

    [Authored] public float Speed { get; set; } = 1;

    [Authored] public float? Fade { get; set; }

    [Authored] public string? Next { get; set; }

    /// <summary>The clips of the state. If the list is empty, the state plays the clip that has the same name as the state.</summary>
    [Authored(Optional = true)] public List<MotionDraft> Motion { get; set; } = [];

    [Authored] public List<TransitionDraft>? To { get; set; }

    [Authored] public List<StateBehaviour>? Behaviours { get; set; }

    public AnimatorState Build(StateMachine machine, AnimationClip[] clips)
    {
        var motions = Motion.ConvertAll(motion => motion.Build(Name, clips));
        if (motions.Count == 0 && Array.Find(clips, clip => clip.Name == Name) is { } sameName) motions.Add(sameName);
        return new AnimatorState(Name, motions)
        {
            BlendBy = BlendBy ?? [],
            Speed = Speed,
            Fade = Fade ?? machine.Fade,
            Next = Next,
            Transitions = TransitionDraft.Build(To),
            Behaviours = [.. Behaviours ?? []],
        };
    }
}

sealed class MotionDraft
{
    [Authored] public string Clip { get; set; } = "";

    [Authored] public float X { get; set; }

    [Authored] public float Y { get; set; }

    public Motion Build(string state, AnimationClip[] clips)
        => new(Array.Find(clips, clip => clip.Name == Clip) ?? throw new ContentException($"The state {state} plays the clip \"{Clip}\", which does not exist."), new Vector2(X, Y));
}

sealed class TransitionDraft
{
    [Authored] public string State { get; set; } = "";

    /// <summary>Conditions of the transition, such as "speed above 0.5". All of them must be met. See <see cref="Condition.Parse"/>.</summary>
    [Authored] public string[]? When { get; set; }

    [Authored] public float? Fade { get; set; }

    [Authored] public float After { get; set; }

    public static Transition[] Build(List<TransitionDraft>? transitions) => [.. (transitions ?? []).Select(draft => draft.Build())];

    Transition Build() => new(State, Array.ConvertAll(When ?? [], Read), Fade, After);

    static Condition Read(string text) => Condition.Parse(text) ?? throw new ContentException($"\"{text}\" is not a valid condition. Write \"go\", \"speed above 0.5\" or \"chair is 2\".");
}
