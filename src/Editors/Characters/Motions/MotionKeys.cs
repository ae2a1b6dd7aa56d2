using System.Globalization;
using System.Xml.Linq;
using Kelto.DormScene.Items;

namespace RTE.CharacterEditor;

/// <summary>
/// All keyframes of one animation, as copies that an editor can change. <see cref="Changes"/> contains the XML elements to save,
/// <see cref="Build"/> returns an animator state that plays the changed keyframes.
/// </summary>
public sealed class MotionKeys
{
    readonly AnimatorState state;
    readonly EffectKeyBehaviour effects;
    readonly SoundKeyBehaviour sounds;
    readonly WeaponKeyBehaviour weapons;
    readonly FaceKeyBehaviour faces;
    readonly BehaviourSkill normalAttack, weaponAttack;
    readonly string[] written;

    public MotionKeys(AnimatorState state)
    {
        this.state = state;
        effects = Take<EffectKeyBehaviour>();
        sounds = Take<SoundKeyBehaviour>();
        weapons = Take<WeaponKeyBehaviour>();
        faces = Take<FaceKeyBehaviour>();
        Interaction = Take<InteractTimeSetting>();
        var attack = Take<AttackMotionStateMachineBehaviour>();
        (normalAttack, weaponAttack) = (Prepare(attack.normalAttack), Prepare(attack.weaponSkill));
        written = [.. Write().Select(static element => element.ToString())];
    }

    public string Name => state.Name;

    /// <summary>Animation as it was when the author opened it.</summary>
    public AnimatorState State => state;

    public float Length => state.Motions is [var first, ..] ? first.Clip.Length / state.Speed : 1 / state.Speed;

    /// <summary>Limits for how often the character repeats the animation at a furniture item.</summary>
    public InteractTimeSetting Interaction { get; }

    public bool IsInteraction => Array.Exists(state.Behaviours, static behaviour => behaviour is InteractTimeSetting);

    /// <summary>XML elements that differ from the saved content. Each contains all keyframes of one kind.</summary>
    public IEnumerable<XElement> Changes => Write().Where((element, kind) => element.ToString() != written[kind]);

    public KeyLane[] Lanes(BattleFXMainType type) =>
    [
        .. type switch
        {
            BattleFXMainType.NormalAttack => LanesOf(normalAttack),
            BattleFXMainType.WeaponAttack => LanesOf(weaponAttack),
            _ => [new KeyLane(KeyKind.Effect, BattleFXSubType.General, effects.keyList, static () => new EffectKey { bodyParts = BodyParts.RightHand })],
        },
        new(KeyKind.Sound, BattleFXSubType.All, sounds.keyList, static () => new SoundKey()),
        new(KeyKind.Weapon, BattleFXSubType.All, weapons.keyList, static () => new WeaponKey { visibility = WeaponVisibility.Appear }),
        new(KeyKind.Face, BattleFXSubType.All, faces.keyList, static () => new FaceKey()),
    ];

    /// <summary>Returns a copy of the keyframes. Later changes of this object do not affect it.</summary>
    public MotionKeys Copy() => new(Build());

    /// <summary>
    /// Replaces the keyframes with those of another animation, or only those of one kind. Keyframes beyond the end of this animation move to its end.
    /// If the other animation has only the hits that are marked in its clip, this animation gets the hits that are marked in its own clip.
    /// </summary>
    public void TakeOver(MotionKeys other, KeyKind? kind = null)
    {
        foreach (var type in Enum.GetValues<BattleFXMainType>())
            foreach (var (own, from) in Lanes(type).Zip(other.Lanes(type)))
            {
                if (kind is not null && own.Kind != kind) continue;
                own.TakeOver(from);
                foreach (var key in own.Keys) key.time = MathF.Min(key.time, Length);
            }
        foreach (var (own, from) in ((BehaviourSkill, BehaviourSkill)[])[(normalAttack, other.normalAttack), (weaponAttack, other.weaponAttack)])
        {
            if (kind is not (null or KeyKind.Effect) || !other.IsUsual(from.hitKeys)) continue;
            own.hitKeys.Clear();
            own.hitKeys.AddRange(Prepare(null).hitKeys);
        }
    }

    /// <summary>
    /// Applies the unsaved changes of the same animation in another tool. Returns true if this replaced anything that both tools have changed.
    /// </summary>
    public bool Merge(MotionKeys changed)
    {
        var before = new MotionKeys(changed.state);
        var isReplaced = false;
        foreach (var type in Enum.GetValues<BattleFXMainType>())
            foreach (var ((own, old), now) in Lanes(type).Zip(before.Lanes(type)).Zip(changed.Lanes(type)))
                // The lists of sounds, weapons and faces are the same for all types of attack.
                if (type == BattleFXMainType.General || own.Kind == KeyKind.Effect) isReplaced |= own.Merge(old, now);
        return isReplaced | Member.Merge(Interaction, before.Interaction, changed.Interaction, Member.NamesOf(typeof(InteractTimeSetting)));
    }

    /// <summary>Returns the keyframes that play in this kind of attack. General keyframes play in every attack.</summary>
    public IEnumerable<AnimatorStateKey> FindPlayed(BattleFXMainType attack)
    {
        var lanes = Lanes(BattleFXMainType.General).Concat(attack == BattleFXMainType.General ? [] : Lanes(attack).Where(static lane => lane.Kind == KeyKind.Effect));
        return lanes.SelectMany(static lane => lane.Keys);
    }

    /// <summary>Connects the keyframes to a model. The model then plays them in the preview, where it has no attack and no target.</summary>
    public void Bind(CharacterModel model)
    {
        foreach (var keys in (KeyedBehaviour[])[effects, sounds, weapons, faces]) model.InitKeys(keys);
        foreach (var skill in (BehaviourSkill[])[normalAttack, weaponAttack])
            foreach (var key in skill.effectKeys.Concat(skill.attackKeys)) key.action = () => key.Show(model);
    }

    /// <summary>Returns a copy of the animator state with the changed keyframes.</summary>
    public AnimatorState Build()
    {
        var changed = Changes.Select(static element => element.Name.LocalName).ToHashSet();
        return new AnimatorState(state.Name, state.Motions)
        {
            BlendBy = state.BlendBy,
            Speed = state.Speed,
            Fade = state.Fade,
            Next = state.Next,
            Transitions = state.Transitions,
            Behaviours = [.. state.Behaviours.Where(own => !changed.Contains(own.GetType().Name)), .. Behaviours().Where(own => changed.Contains(own.GetType().Name))],
        };
    }

    KeyLane[] LanesOf(BehaviourSkill skill)
    {
        // An attack needs at least one hit. If the author has removed all hits, use the times that are marked in the clip.
        if (skill.hitKeys.Count == 0) skill.hitKeys.AddRange(Prepare(null).hitKeys);
        return
        [
            new(KeyKind.Effect, BattleFXSubType.General, skill.effectKeys, static () => new EffectKey { bodyParts = BodyParts.Bottom }),
            new(KeyKind.Effect, BattleFXSubType.Attack, skill.attackKeys, static () => new EffectKey { bodyParts = BodyParts.RightHand, followType = EffectFollowType.PositionRotate }),
            new(KeyKind.Effect, BattleFXSubType.Hurt, skill.hitKeys, static () => new HitKeyFrame { bodyParts = BodyParts.Hip }, static key => !((HitKeyFrame)key).isThrow),
            new(KeyKind.Effect, BattleFXSubType.Bullet, skill.hitKeys, static () => new HitKeyFrame { bodyParts = BodyParts.Hip, isThrow = true, bullet = new Bullet() },
                static key => ((HitKeyFrame)key).isThrow),
        ];
    }

    T Take<T>() where T : StateBehaviour, new() => state.Behaviours.OfType<T>().FirstOrDefault() is { } own ? Copier.CopyRecord(own) : new T();

    BehaviourSkill Prepare(BehaviourSkill? own)
    {
        var skill = own ?? new BehaviourSkill();
        if (skill.hitKeys.Count == 0) skill.hitKeys = MarkedHits();
        var thrown = new Queue<Bullet>(skill.bullets);
        foreach (var key in skill.hitKeys.Where(static key => key.isThrow)) key.bullet = thrown.TryDequeue(out var bullet) ? bullet : new Bullet();
        return skill;
    }

    /// <summary>Returns the hits that the game uses if none are saved: those that are marked in the clip.</summary>
    List<HitKeyFrame> MarkedHits() => BehaviourSkill.ReadHits(state.GetMarkerTime);

    bool IsUsual(List<HitKeyFrame> hits) => hits.Select(Say).SequenceEqual(MarkedHits().Select(Say));

    static string Say(object record) => TemplateText.WriteRecord(record).ToString();

    /// <summary>Returns the keyframes in the form that the game loads. Hits and projectiles with default values are left out.</summary>
    StateBehaviour[] Behaviours()
    {
        var attack = new AttackMotionStateMachineBehaviour { stateName = Name, normalAttack = Trim(normalAttack), weaponSkill = Trim(weaponAttack) };
        return [effects, sounds, weapons, faces, Interaction, attack];
    }

    BehaviourSkill? Trim(BehaviourSkill skill)
    {
        var bullets = skill.hitKeys.ConvertAll(static key => key.bullet).OfType<Bullet>().ToList();
        var plain = Say(new Bullet());
        var trimmed = new BehaviourSkill { effectKeys = skill.effectKeys, attackKeys = skill.attackKeys };
        if (!IsUsual(skill.hitKeys)) trimmed.hitKeys = skill.hitKeys;
        if (bullets.Exists(bullet => Say(bullet) != plain)) trimmed.bullets = bullets;
        return trimmed.effectKeys.Count + trimmed.attackKeys.Count + trimmed.hitKeys.Count + trimmed.bullets.Count > 0 ? trimmed : null;
    }

    XElement[] Write() => [.. Behaviours().Select(behaviour =>
    {
        var element = TemplateText.WriteRecord(behaviour);
        // If the clip has a marker at this time, save the name of the marker. The keyframe then moves with the marker when the clip changes.
        foreach (var time in element.Descendants().Attributes("time"))
            time.Value = FindMark(float.Parse(time.Value, CultureInfo.InvariantCulture)) ?? time.Value;
        return element;
    })];

    string? FindMark(float time)
    {
        if (state.Motions is not [var motion, ..]) return null;
        foreach (var marks in motion.Clip.Markers.GroupBy(static mark => mark.Name).OrderBy(static marks => marks.Key is not ("hit" or "throw")))
            for (var number = 1; state.GetMarkerTime(marks.Key, number) is { } marked; number++)
                if (MathF.Abs(marked - time) < 0.001f) return number == 1 ? marks.Key : $"{marks.Key} {number}";
        return null;
    }
}
