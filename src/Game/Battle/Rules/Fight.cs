namespace Kelto.BattleScene;

/// <summary>
/// The game logic of one battle: its units, the current turn with its targets, and the systems that calculate the results.
/// It works without a scene, models or animations. The scene shows the results afterwards.
/// </summary>
public sealed partial class Fight
{
    public Fight(int? seed = null)
    {
        Dice = new Dice(seed);
        Characters = new CharacterSystem(this);
        Strategy = new StrategySystem(this);
        CounterAttacks = new CounterAttackSystem(this);
        Acupoints = new AcupointSystem(this);
        Overrides = new GMBattleSystem(this);
        Rules = new BattleSystem(this);
        Terrain = new HeightDifferenceSystem(this);
        End = new GameOverHandler(Characters);
    }

    public Dice Dice { get; }

    public CharacterSystem Characters { get; }

    public StrategySystem Strategy { get; }

    public CounterAttackSystem CounterAttacks { get; }

    public AcupointSystem Acupoints { get; }

    public FormationSystem Formations => field ??= new FormationSystem(this);

    public GMBattleSystem Overrides { get; }

    public BattleSystem Rules { get; }

    public HeightDifferenceSystem Terrain { get; }

    /// <summary>Decides whether the battle is over, and which side has won.</summary>
    public GameOverHandler End { get; }

    /// <summary>Draws the calculated movement paths for the player; null if the battle is not displayed.</summary>
    public IPathLines? PathLines { get; set; }

    /// <summary>Movement settings that all units share. By default, they come from the game's configuration.</summary>
    public AllWeaponConfig MovementConfig
    {
        get => field ??= ConfigTools.BattleRouteConfig.allWeaponConfig;
        init;
    }

    /// <summary>Radius of the arena, in world units. Units cannot stand farther from its center.</summary>
    public float Radius { get; set; } = 15;

    public BattleEnterMode EnterMode { get; init; }

    /// <summary>Team of this player in a match between players.</summary>
    public PVPTeamIndex Team { get; init; } = PVPTeamIndex.Team1;

    /// <summary>The server's decisions in a match between players; null in other battles.</summary>
    public IMatchServer? MatchServer { get; set; }

    public bool IsPVP => EnterMode == BattleEnterMode.PVP;

    /// <summary>The unit whose turn it is; null between turns.</summary>
    public Character? nowActionCharacter { get; set; }

    /// <summary>Selected targets of the current unit, in the order of selection. Each target is contained once.</summary>
    public List<Character> clickTargets { get; } = [];

    public Character? LastClickTarget => clickTargets.LastOrDefault();

    /// <summary>Summoned enemies and terrain objects that are not in the battle yet. <see cref="AddSummons"/> adds them after the current action.</summary>
    public Queue<Func<Task>> PendingSummons { get; } = [];

    /// <summary>False if counter-attacks and interceptions are switched off for this battle.</summary>
    public bool isCounterAttackDetect { get; set; } = true;

    /// <summary>True if a tutorial needs a counter-attack after every attack.</summary>
    public bool m_tutorialCounterAttack { get; set; }

    public async Task AddSummons()
    {
        ApplyNewPositions();
        while (PendingSummons.TryDequeue(out var arrival)) await arrival();
    }

    /// <summary>Adds a target for the current unit and calculates the unit's path to it.</summary>
    public void AddToClickTargets(Character clicked)
    {
        if (!clickTargets.Contains(clicked)) clickTargets.Add(clicked);
        if (!nowActionCharacter!.IsUseUlt) nowActionCharacter.characterRoute?.WeaponForwardPredictive();
    }

    /// <summary>
    /// Sets the landing position of the current unit and calculates the path to it. For an ultimate, no path is needed because the unit does not move.
    /// </summary>
    public void SetLandingPosition(Vector3 position)
    {
        nowActionCharacter!.FallPosition = position;
        if (!nowActionCharacter.IsUseUlt) nowActionCharacter.characterRoute?.WeaponBackwardPredictive(position);
    }
}
