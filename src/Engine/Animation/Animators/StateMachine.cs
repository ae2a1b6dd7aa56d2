namespace Engine;

/// <summary>
/// A controller as content writes it. Every clip makes a state of its name, in the order of the files;
/// what is written of a state comes on top.
/// </summary>
sealed class StateMachine : Component
{
    /// <summary>The texts of the clips, one after the other.</summary>
    [Authored(IsInnerText = true)] public string? Text { get; set; }

    /// <summary>The files that the texts come from.</summary>
    [Authored] public string[]? Clips { get; set; }

    [Authored] public float Fade { get; set; } = 0.1f;

    /// <summary>The state in which it begins, if that is not the first one.</summary>
    [Authored] public string? First { get; set; }

    [Authored] public List<StateDraft>? State { get; set; }

    [Authored] public List<LayerDraft>? Layer { get; set; }

    [Authored] public List<WayDraft>? FromAny { get; set; }

    /// <exception cref="ContentException">It names what is not there.</exception>
    public AnimatorController Build(string name, AnimationClip[] clips)
    {
        var upper = Layer ?? [];
        var written = (State ?? []).Concat(upper.SelectMany(layer => layer.State)).ToArray();
        var used = written.SelectMany(state => state.Motion).Select(motion => motion.Clip).ToHashSet();
        var plain = clips.Where(clip => !used.Contains(clip.Name) && !Array.Exists(written, state => state.Name == clip.Name))
            .Select(clip => new StateDraft { Name = clip.Name });
        var order = Array.ConvertAll(clips, clip => clip.Name);
        var states = (State ?? []).Concat(plain)
            .OrderBy(state => state.Name == First ? -1 : Array.IndexOf(order, state.Name) is >= 0 and var place ? place : order.Length);

        AnimatorState[] Make(IEnumerable<StateDraft> drafts) => [.. drafts.Select(state => state.Build(this, clips))];
        return new AnimatorController(name,
        [
            new AnimatorLayer("Base Layer", Make(states)) { FromAny = WayDraft.Build(FromAny) },
            .. upper.Select(layer => new AnimatorLayer(layer.Name, Make(layer.State)) { Weight = layer.Weight }),
        ]);
    }
}

/// <summary>States that lie over the others.</summary>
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

    /// <summary>Without any it plays the clip of its name.</summary>
    [Authored(Optional = true)] public List<MotionDraft> Motion { get; set; } = [];

    [Authored] public List<WayDraft>? To { get; set; }

    [Authored] public List<StateBehaviour>? Behaviours { get; set; }

    public AnimatorState Build(StateMachine machine, AnimationClip[] clips)
    {
        var motions = Motion.ConvertAll(motion => motion.Build(Name, clips));
        if (motions.Count == 0 && Array.Find(clips, clip => clip.Name == Name) is { } own) motions.Add(own);
        return new AnimatorState(Name, motions)
        {
            BlendBy = BlendBy ?? [],
            Speed = Speed,
            Fade = Fade ?? machine.Fade,
            Next = Next,
            Transitions = WayDraft.Build(To),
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
        => new(Array.Find(clips, clip => clip.Name == Clip) ?? throw new ContentException($"The state {state} plays \"{Clip}\", which is no clip."), new Vector2(X, Y));
}

sealed class WayDraft
{
    [Authored] public string State { get; set; } = "";

    /// <summary>Conditions as <see cref="Condition.Parse"/> reads them.</summary>
    [Authored] public string[]? When { get; set; }

    [Authored] public float? Fade { get; set; }

    [Authored] public float After { get; set; }

    public static Transition[] Build(List<WayDraft>? ways) => [.. (ways ?? []).Select(way => new Transition(way.State, Array.ConvertAll(way.When ?? [], Read), way.Fade, way.After))];

    static Condition Read(string text) => Condition.Parse(text) ?? throw new ContentException($"\"{text}\" is no condition; write \"go\", \"speed above 0.5\" or \"chair is 2\".");
}
