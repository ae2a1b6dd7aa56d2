using Kelto.AssetMenu;
using Kelto.BattleScene;

namespace Kelto.Editors;

/// <summary>
/// Plays an attack in an arena without a battle. Path and animations are those of the game, but nothing is random, and there is no counter-attack and no
/// damage.
/// The caller creates the arena and the models, sets <see cref="Start"/> and <see cref="Landing"/>, selects targets with <see cref="Toggle"/>, and calls
/// <see cref="Run"/>.
/// </summary>
public sealed class AttackPreview
{
    const int Attacking = 0, FirstFoe = 5;

    readonly List<Character> targets = [];
    Routine? run;

    /// <summary>
    /// Contains the units and the ground of the arena, but no battle is started in it. <c>Fight.Terrain.AddBattleCollider(cube)</c> adds a block that units can
    /// stand on.
    /// </summary>
    public Fight Fight { get; } = new();

    public Character? Attacker => Fight.Characters.GetCharacterWithBattleID(Attacking);

    public IReadOnlyCollection<Character> Foes => Fight.Characters.EnemyDictionary.Values;

    /// <summary>Targets in the order of the attack.</summary>
    public IReadOnlyList<Character> Targets => targets;

    /// <summary>Position of the attacker before the attack.</summary>
    public Vector3 Start { get; set; }

    /// <summary>Landing position of the attacker after the attack.</summary>
    public Vector3 Landing { get; set; }

    public bool IsRunning => run is { IsRunning: true };

    /// <summary>The path to the targets, in sections, as the attacker takes it: on foot around other units, or in leaps over rocks. It is valid until the next <see cref="Predict"/>.</summary>
    public IEnumerable<List<Vector3>> WayThere
        => targets.Count == 0 ? [] : Attacker?.characterRoute?.forwardRealPoint_Enemies.SelectMany((way, target) => target == 0 ? way.Select(Seen) : way) ?? [];

    /// <summary>The path from the target to the landing position, in sections.</summary>
    public IEnumerable<List<Vector3>> WayBack
        => targets.Count == 0 ? [] : Attacker?.characterRoute?.backwardRealPoint_Enemies.SelectMany(static way => way)
            // With a pole weapon, such as a spear, the path to the landing position begins with a rush to the target. Draw this section like the path to the
            // target.
            .Select((line, number) => number == 0 && Attacker.characterRoute is PoleWeaponRT ? Seen(line) : line) ?? [];

    /// <summary>Names of the attack's animations, as in the attacker's animator controller.</summary>
    public IEnumerable<string> Motions => Attacker is null || targets.Count == 0 ? [] : AttackMotions.Of(Attacker);

    /// <summary>True if the attacker can attack several targets in a row. Only small arms, such as daggers, can do this.</summary>
    bool GoesOn => Attacker?.characterRoute is SmallArmsRT;

    /// <summary>Loads the tables and settings of the preview. Wait for it before you add a unit.</summary>
    public static Task Load() => Task.WhenAll(ConfigTools.LoadBattleRouteConfig(), EnemyPreset.Instance.InitializeAsync(), SabrelPreset.Instance.InitializeAsync(),
        ActiveSkillPreset.Instance.InitializeAsync(), UtilityPreset.Instance.InitializeAsync());

    /// <summary>Stops the attack and changes the arena; null removes it.</summary>
    /// <param name="keepsFoes">True if the enemies stay at their positions.</param>
    public void Enter(BattleSceneData? arena, bool keepsFoes = false)
    {
        Stop();
        if (!keepsFoes) ClearFoes();
        Fight.Terrain.Release();
        if (arena is null) return;
        Fight.Terrain.InitBattleColliders(arena.GroundObject, arena.HDOsRoot);
        Fight.Radius = arena.BattleRadius;
    }

    /// <summary>Makes a model the attacker, with the weapon from its data asset. Returns false if the model was destroyed during the load.</summary>
    public async Task<bool> SetAttacker(CharacterModel model, CharacterCompleteAssetMenu look)
    {
        Stop();
        var unit = Make(look, Attacking);
        (unit.Faction, unit.Appearance.model) = (Faction.Sabrel, model);
        unit.Appearance.Movement = IMovement.Create(unit);
        await unit.Appearance.Movement.Load();
        if (!model.CharacterGameObject.Exists()) return false;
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

    /// <summary>Adds an enemy. Returns null if it was removed during the load or has no model.</summary>
    public async Task<Character?> AddFoe(CharacterCompleteAssetMenu look, Vector3 place, Quaternion rotation)
    {
        var number = FirstFoe;
        while (Fight.Characters.EnemyDictionary.ContainsKey(number)) number++;
        var foe = Fight.Characters.EnemyDictionary[number] = Make(look, number);
        (foe.Position, foe.Rotation) = (place, rotation);
        await new CharacterFactory().CreateModel(foe);
        if (Foes.Contains(foe) && foe.model is not null) return foe;
        // The enemy was removed during the load, or its model cannot be created.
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

    /// <summary>Adds an enemy to the targets, or removes it. With most weapons, a new target replaces the previous one.</summary>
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

    /// <summary>Stops the attack, returns all units to their positions and calculates the attacker's path as in a battle.</summary>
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
        Fight.SetLandingPosition(Landing);
    }

    /// <summary>Starts the attack. Returns false if there is no attacker or target, or if an attack is still running.</summary>
    public bool Run(bool isWeaponSkill = false)
    {
        if (IsRunning || targets.Count == 0 || Attacker is not { } attacker) return false;
        Predict();
        attacker.IsWeaponSkill = isWeaponSkill;
        Fight.Rules.StartRound();
        foreach (var target in targets) Fight.Rules.roundAction.attackActions.Add(Hit(attacker, target));
        // The routine belongs to the model's animator, so it ends if the model is destroyed.
        run = attacker.model!.Animator!.StartRoutine(attacker.Appearance.Movement!._Process(static _ => { }));
        return true;
    }

    /// <summary>Stops the attack at once. All units move to the positions that they would have after the complete attack.</summary>
    public void Stop() => run?.Stop();

    List<Vector3> Seen(List<Vector3> line) => Attacker?.characterRoute is MeleeWeaponRT melee ? melee.ToDisplayedLine(line) : line;

    /// <summary>Returns an attack that hits the target. A heavy weapon also causes knockback, except on a boss.</summary>
    AttackAction Hit(Character attacker, Character target)
    {
        var action = new AttackAction { attacker = attacker, underer = target, IsWeaponSkill = attacker.IsWeaponSkill };
        action.damageActions.Add(new DamageAction { underer = target, undererBattleID = target.BattleID });
        if (attacker.WeaponType != WeaponType.Heavy || target.IsBoss) return action;
        KnockBack.PreviewMoveBack(attacker, target, action.moveBackAction = new MoveBackAction());
        return action;
    }

    /// <summary>
    /// Creates a unit. Its weapon type comes from the route settings in its data asset, so a new character needs no row in a table.
    /// Without route settings, the unit is a boss that attacks from its position.
    /// </summary>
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

    /// <summary>Returns the part of the name that all outfits of a character have in common.</summary>
    static string PersonIn(string look) => look[..Math.Max(0, look.LastIndexOf('_'))];
}
