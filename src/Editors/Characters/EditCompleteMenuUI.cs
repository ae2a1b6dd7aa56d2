namespace RTE.CharacterEditor;

/// <summary>Page for the keyframes of an animation. It has a timeline with all keyframes, and a list with those of one kind.</summary>
public sealed class EditCompleteMenuUI : Component
{
    readonly CopyKeyData copyKey = new();
    readonly List<(KeyLane Lane, AnimatorStateKey Key)> listed = [];
    MotionPlayer player = null!;
    MotionKeys? motion;
    KeyLane[] lanes = [];
    MotionKeys? copied;
    Rows<KeyRow>? rows;
    AnimatorStateKey? chosen;
    bool isBattle;

    [Authored] public CustomTimelineUI timeline = null!;
    [Authored] public Dropdown keyTypeDropdown = null!;
    [Authored] public List<SceneObject> sign = [];
    [Authored] public Text count = null!;
    [Authored] public SceneObject effectSet = null!;
    [Authored] public Dropdown fxMainTypeDropdown = null!;
    [Authored] public Dropdown fxSubTypeDropdown = null!;
    [Authored] public Button add = null!;
    [Authored] public KeyRow row = null!;
    [Authored] public MemberRows interaction = null!;
    [Authored] public Button copy = null!;
    [Authored] public Button paste = null!;
    [Authored] public Button copyType = null!;

    /// <summary>Called after each change on this page.</summary>
    public Action? Changed { get; set; }

    /// <summary>Called when the author wants to copy keyframes from another character. The argument is the kind of keyframes to copy, such as sounds.</summary>
    public Action<KeyKind>? CopyTypeAsked { get; set; }

    /// <summary>Body part of the selected keyframe; null if no keyframe is selected, or if it has no body part.</summary>
    public BodyParts? ChosenPart => chosen switch
    {
        HitKeyFrame { bullet: { } bullet } => bullet.bodyParts,
        HitKeyFrame => null,
        EffectKey effect => effect.bodyParts,
        WeaponKey weapon => weapon.bodyParts,
        _ => null,
    };

    public KeyKind Kind => Kinds[keyTypeDropdown.Value];

    /// <summary>Kinds of keyframes that the author can select. In the dormitory, characters have no weapons.</summary>
    KeyKind[] Kinds => [.. Enum.GetValues<KeyKind>().Where(kind => isBattle || kind != KeyKind.Weapon)];

    BattleFXMainType MainType => isBattle ? (BattleFXMainType)fxMainTypeDropdown.Value : BattleFXMainType.General;

    public void Show(MotionPlayer shown, MotionKeys? of, bool fights)
    {
        var kind = Kind;
        (player, motion, isBattle, chosen) = (shown, of, fights, null);
        keyTypeDropdown.Options = [.. Kinds.Select(static kind => kind.GetDescription()!)];
        keyTypeDropdown.SetQuietly(Array.IndexOf(Kinds, kind));
        add.Interactable = copy.Interactable = copyType.Interactable = motion is not null;
        interaction.Object.ActiveSelf = motion is { IsInteraction: true };
        if (motion is { IsInteraction: true })
            interaction.Show(motion.Interaction, new("interactCountMin", "至少") { Unit = "次", Min = 1, Max = 30 }, new("interactCountMax", "至多") { Unit = "次", Min = 1, Max = 30 },
                new("leaveAfterAnim", "做完離開"));
        RefreshKeyListUI();
    }

    /// <summary>Moves the effect or projectile of the selected keyframe to another body part. Does nothing if the keyframe has neither.</summary>
    public void SetPart(BodyParts part)
    {
        if (chosen is HitKeyFrame { bullet: { } bullet }) bullet.bodyParts = part;
        else if (chosen is EffectKey and not HitKeyFrame) ((EffectKey)chosen).bodyParts = part;
        else return;
        RefreshKey();
    }

    protected override void OnStarted()
    {
        fxMainTypeDropdown.Options = Tools.GetDescriptionAttributes<BattleFXMainType>();
        fxSubTypeDropdown.Options = Tools.GetDescriptionAttributes<BattleFXSubType>();
        keyTypeDropdown.Changed = fxMainTypeDropdown.Changed = fxSubTypeDropdown.Changed = _ => RefreshKeyListUI();
        add.Clicked = () => Add(ListedLanes().First(), timeline.Now);
        copy.Clicked = () => copied = motion?.Copy();
        paste.Clicked = Paste;
        copyType.Clicked = () => CopyTypeAsked?.Invoke(Kind);
        timeline.Chosen = Choose;
        timeline.Moved = _ =>
        {
            RefreshKey();
            ShowMoment();
        };
        timeline.Added = Add;
        interaction.Changed = RefreshInteraction;
    }

    protected override void OnUpdate()
    {
        paste.Interactable = copied is not null && motion is not null;
        if (chosen is not null && Input.WasPressed(Key.Delete) && InputField.Focused is null && !Questions.AreOpen) Remove(chosen);
    }

    IEnumerable<KeyLane> ListedLanes()
    {
        var part = (BattleFXSubType)fxSubTypeDropdown.Value;
        var own = lanes.Where(lane => lane.Kind == Kind).ToArray();
        var picked = own.Where(lane => Kind != KeyKind.Effect || part == BattleFXSubType.All || lane.Part == part).ToArray();
        return picked.Length > 0 ? picked : own;
    }

    /// <summary>Lists the keyframes of the selected kind. The timeline shows those of all kinds.</summary>
    public void RefreshKeyListUI()
    {
        player.Attack = MainType;
        player.Renew();
        lanes = [.. (motion?.Lanes(MainType) ?? []).Where(lane => Kinds.Contains(lane.Kind))];
        // The timeline may no longer show the selected keyframe, because it belongs to another kind of attack: deselect it.
        if (chosen is not null && !Array.Exists(lanes, lane => lane.Keys.Contains(chosen))) chosen = null;
        timeline.Show(player, motion, lanes, chosen);
        effectSet.ActiveSelf = Kind == KeyKind.Effect && isBattle;
        for (var i = 0; i < sign.Count; i++) sign[i].ActiveSelf = i == (int)Kind;

        rows ??= new Rows<KeyRow>(row);
        rows.Clear();
        listed.Clear();
        foreach (var lane in lanes.Length > 0 ? ListedLanes() : [])
            foreach (var key in lane.Keys)
            {
                listed.Add((lane, key));
                var line = rows.Add();
                line.Show(lane, key, motion!.Length, () =>
                {
                    Choose(key);
                    RefreshKey();
                    // Play the effect or sound of the changed keyframe now. While the animation is playing, this happens at the time of the keyframe.
                    if (!player.IsPlaying) key.action?.Invoke();
                });
                line.toggle.Changed = _ => Choose(key);
                line.copy.Clicked = () => copyKey.Copy(key);
                line.paste.Clicked = () =>
                {
                    copyKey.Paste(key);
                    key.time = MathF.Min(key.time, motion.Length);
                    RefreshKey();
                };
                line.remove.Clicked = () => Remove(key);
            }
        count.Value = $"{listed.Count} 個";
        Mark();
    }

    void Choose(AnimatorStateKey key)
    {
        chosen = key;
        // The list may show another kind of keyframes than the one that the author has selected on the timeline: switch the list to this kind.
        if (lanes.FirstOrDefault(lane => lane.Keys.Contains(key)) is { } lane && lane.Kind != Kind)
            keyTypeDropdown.Value = Array.IndexOf(Kinds, lane.Kind);
        Mark();
        ShowMoment();
    }

    /// <summary>Shows the character at the time of the selected keyframe, unless the animation is playing.</summary>
    void ShowMoment()
    {
        if (!player.IsPlaying) player.Time = chosen!.time;
    }

    void Mark()
    {
        for (var i = 0; i < listed.Count; i++) rows![i].Mark(listed[i].Key == chosen);
        timeline.Mark(chosen);
    }

    /// <summary>Updates the page after a value of the selected keyframe has changed.</summary>
    void RefreshKey()
    {
        for (var i = 0; i < listed.Count; i++)
            if (listed[i].Key == chosen) rows![i].Refresh();
        timeline.Mark(chosen);
        player.Renew();
        Changed?.Invoke();
    }

    void Add(KeyLane lane, float time)
    {
        chosen = lane.Add(time);
        keyTypeDropdown.SetQuietly(Array.IndexOf(Kinds, lane.Kind));
        RefreshKeyListUI();
        ShowMoment();
        Changed?.Invoke();
    }

    void Remove(AnimatorStateKey key)
    {
        // A save can have replaced the keyframes since this one was selected.
        lanes.FirstOrDefault(lane => lane.Keys.Contains(key))?.Remove(key);
        chosen = null;
        RefreshKeyListUI();
        Changed?.Invoke();
    }

    /// <summary>Replaces all keyframes of the animation with the copied ones.</summary>
    void Paste()
    {
        motion!.TakeOver(copied!);
        chosen = null;
        RefreshKeyListUI();
        Changed?.Invoke();
    }

    /// <summary>
    /// Updates the page after the author has changed how often the character repeats the animation at a furniture item. If the maximum is less than the
    /// minimum, it is raised to the minimum.
    /// </summary>
    void RefreshInteraction()
    {
        var times = motion!.Interaction;
        times.interactCountMax = Math.Max(times.interactCountMin, times.interactCountMax);
        interaction.Refresh();
        Changed?.Invoke();
    }
}
