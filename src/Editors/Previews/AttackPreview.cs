using Kelto.AssetMenu;
using Kelto.BattleScene;

namespace Kelto.Editors;

/// <summary>
/// Somebody attacks in an arena without a battle round it. Her ways and her movements are those of the game, but no dice fall, nobody answers,
/// and nobody is hurt. Whoever shows it builds the arena and the models, chooses <see cref="Start"/>, <see cref="Targets"/> and <see cref="Landing"/>, and calls <see cref="Run"/>.
/// </summary>
public sealed class AttackPreview
{
    const int Attacking = 0, FirstFoe = 5;

    readonly List<Character> targets = [];
    Routine? run;

    /// <summary>Who is there, and on what one can stand: <c>Fight.Terrain.AddBattleCollider(cube)</c>. It is never fought.</summary>
    public Fight Fight { get; } = new();

    public Character? Attacker => Fight.Characters.GetCharacterWithBattleID(Attacking);

    public IReadOnlyCollection<Character> Foes => Fight.Characters.EnemyDictionary.Values;

    /// <summary>Whom she attacks, in their order.</summary>
    public IReadOnlyList<Character> Targets => targets;

    /// <summary>Where she begins.</summary>
    public Vector3 Start { get; set; }

    /// <summary>Where she comes down afterwards.</summary>
    public Vector3 Landing { get; set; }

    public bool IsRunning => run is { IsRunning: true };

    /// <summary>The path to the targets, in sections, as the attacker takes it: on foot around other units, or in leaps over rocks. It is valid until the next <see cref="Predict"/>.</summary>
    public IEnumerable<List<Vector3>> WayThere
        => targets.Count == 0 ? [] : Attacker?.characterRoute?.forwardRealPoint_Enemies.SelectMany((way, target) => target == 0 ? way.Select(Seen) : way) ?? [];

    /// <summary>The path from the target to the landing position, in sections.</summary>
    public IEnumerable<List<Vector3>> WayBack
        => targets.Count == 0 ? [] : Attacker?.characterRoute?.backwardRealPoint_Enemies.SelectMany(static way => way)
            // The first section of a spear is its rush at the target.
            .Select((line, number) => number == 0 && Attacker.characterRoute is PoleWeaponRT ? Seen(line) : line) ?? [];

    /// <summary>The movements that she will go through, as they are called in her controller.</summary>
    public IEnumerable<string> Motions => Attacker is null || targets.Count == 0 ? [] : AttackMotions.Of(Attacker);

    /// <summary>Only daggers go on from one target to the next.</summary>
    bool GoesOn => Attacker?.characterRoute is SmallArmsRT;

    /// <summary>What has to be there before anybody is added.</summary>
    public static Task Load() => Task.WhenAll(ConfigTools.LoadBattleRouteConfig(), EnemyPreset.Instance.InitializeAsync(), SabrelPreset.Instance.InitializeAsync(),
        ActiveSkillPreset.Instance.InitializeAsync(), UtilityPreset.Instance.InitializeAsync());

    /// <summary>Begins anew in another arena, or in none.</summary>
    /// <param name="keepsFoes">They stay where they are.</param>
    public void Enter(BattleSceneData? arena, bool keepsFoes = false)
    {
        Stop();
        if (!keepsFoes) ClearFoes();
        Fight.Terrain.Release();
        if (arena is null) return;
        Fight.Terrain.InitBattleColliders(arena.GroundObject, arena.HDOsRoot);
        Fight.Radius = arena.BattleRadius;
    }

    /// <summary>Lets a model attack from now on, in the manner that its record says. False where it was taken away before she was ready.</summary>
    public async Task<bool> SetAttacker(CharacterModel model, CharacterCompleteAssetMenu look)
    {
        Stop();
        var unit = Make(look, Attacking);
        (unit.Faction, unit.Appearance.model) = (Faction.Sabrel, model);
        unit.Appearance.Movement = IMovement.Of(unit);
        await unit.Appearance.Movement.Load();
        if (model.CharacterGameObject == null) return false;
        Stop();
        Fight.Characters.SabrelDictionary[Attacking] = unit;
        if (!GoesOn && targets.Count > 1) targets.RemoveRange(1, targets.Count - 1);
        return true;
    }

    public void RemoveAttacker()
    {
        Stop();
        Fight.Characters.SabrelDictionary.Clear();
    }

    /// <summary>Gives somebody to attack a model, and her place.</summary>
    public async Task<Character?> AddFoe(CharacterCompleteAssetMenu look, Vector3 place, Quaternion rotation)
    {
        var number = FirstFoe;
        while (Fight.Characters.EnemyDictionary.ContainsKey(number)) number++;
        var foe = Fight.Characters.EnemyDictionary[number] = Make(look, number);
        (foe.Position, foe.Rotation) = (place, rotation);
        await new CharacterFactory().Embody(foe);
        if (Foes.Contains(foe) && foe.model is not null) return foe;
        // She was taken away again meanwhile, or cannot be shown.
        RemoveFoe(foe);
        return null;
    }

    public void RemoveFoe(Character foe)
    {
        Stop();
        targets.Remove(foe);
        if (Foes.Contains(foe)) Fight.Characters.EnemyDictionary.Remove(foe.BattleID);
        foe.Appearance.ReleaseModel();
    }

    public void ClearFoes()
    {
        foreach (var foe in Foes.ToArray()) RemoveFoe(foe);
    }

    /// <summary>Makes somebody a target, or no longer. With most weapons she takes the place of the one before.</summary>
    public void Toggle(Character foe)
    {
        Stop();
        if (targets.Remove(foe)) return;
        if (!GoesOn) targets.Clear();
        targets.Add(foe);
    }

    public void ClearTargets()
    {
        Stop();
        targets.Clear();
    }

    /// <summary>Works out her ways as a battle does, with everybody in her place.</summary>
    public void Predict()
    {
        Stop();
        Fight.clickTargets.Clear();
        if (Attacker is not { } attacker) return;
        Fight.nowActionCharacter = attacker;
        foreach (var unit in Fight.Characters.GetAllCharacter()) unit.Position = unit == attacker ? Start : unit.Position;
        var stand = attacker.Appearance.Movement!.highDetect(Start) ? "Stand02" : "Stand01";
        if (!attacker.model!.IsPlayingAnimation(stand)) attacker.model.PlayAnimation(stand);
        if (targets.Count == 0) return;
        attacker.Face(targets[0]);
        foreach (var target in targets) Fight.AddToClickTargets(target);
        Fight.LandAt(Landing);
    }

    /// <summary>Lets her attack. False where there is nobody to attack, or she has not finished yet.</summary>
    public bool Run(bool isWeaponSkill = false)
    {
        if (IsRunning || targets.Count == 0 || Attacker is not { } attacker) return false;
        Predict();
        attacker.IsWeaponSkill = isWeaponSkill;
        Fight.Rules.StartRound();
        foreach (var target in targets) Fight.Rules.roundAction.attackActions.Add(Hit(attacker, target));
        // It ends with her model, whoever takes that away.
        run = attacker.model!.Animator!.StartRoutine(attacker.Appearance.Movement!._Process(static _ => { }));
        return true;
    }

    /// <summary>Ends an attack where it is. Everybody stands where it would have left her.</summary>
    public void Stop() => run?.Stop();

    List<Vector3> Seen(List<Vector3> line) => Attacker?.characterRoute is MeleeWeaponRT melee ? melee.Seen(line) : line;

    /// <summary>One blow that hits. A heavy one throws whoever is not too large for that.</summary>
    AttackAction Hit(Character attacker, Character target)
    {
        var action = new AttackAction { attacker = attacker, underer = target, IsWeaponSkill = attacker.IsWeaponSkill };
        action.damageActions.Add(new DamageAction { underer = target, undererBattleID = target.BattleID });
        if (attacker.WeaponType != WeaponType.Heavy || target.IsBoss) return action;
        KnockBack.PreviewMoveBack(attacker, target, action.moveBackAction = new MoveBackAction());
        return action;
    }

    /// <summary>Her weapon is that of her record, so that somebody new needs no row in a table. Without a route she is a boss, who strikes from where she stands.</summary>
    Character Make(CharacterCompleteAssetMenu look, int number)
    {
        var weapon = look.baseAssetMenu?.routeAssetMenu switch
        {
            HeavyWeaponRouteAssetMenu => WeaponType.Heavy,
            PoleWeaponRouteAssetMenu => WeaponType.Pole,
            ShortWeaponRouteAssetMenu => WeaponType.Short,
            SmallArmsRouteAssetMenu => WeaponType.Small,
            ThrowWeaponRouteAssetMenu => WeaponType.Throw,
            _ => WeaponType.HorsePython,
        };
        var foe = Array.Find(EnemyPreset.Instance.Datas, row => row.prefab == look.Name);
        var heroine = Array.Find(SabrelPreset.Instance.Datas, row => PersonIn(row.prefab) == PersonIn(look.Name));
        return new Character(Fight, new EnemyPreset
        {
            name = foe?.name ?? heroine?.name ?? look.Name,
            weaponType = $"{weapon}",
            fiveElements = foe?.fiveElements ?? heroine?.fiveElements ?? "",
            enemyLevel = foe?.enemyLevel ?? "",
            weaponSkill = foe?.weaponSkill ?? heroine?.weaponSkill ?? 0,
            hp = [1],
        }, number, level: 1, look);
    }

    /// <summary>All outfits of somebody begin alike.</summary>
    static string PersonIn(string look) => look[..Math.Max(0, look.LastIndexOf('_'))];
}
