namespace Kelto.BattleScene;

/// <summary>
/// One battle as its rules know it: who takes part, whose turn it is, whom she aims at, and the services that decide what comes of it.
/// It needs no scene, no models and no waiting; what is seen follows what has happened here.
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

    /// <summary>When it is over.</summary>
    public GameOverHandler End { get; }

    /// <summary>Draws the ways that are worked out; null where nobody looks on.</summary>
    public IWayLines? Lines { get; set; }

    /// <summary>What holds for the ways of everybody; the game's own settings, unless it is given others.</summary>
    public AllWeaponConfig Ways
    {
        get => field ??= ConfigTools.BattleRouteConfig.allWeaponConfig;
        init;
    }

    /// <summary>How far from the middle one may stand.</summary>
    public float Radius { get; set; } = 15;

    public BattleEnterMode EnterMode { get; init; }

    /// <summary>The side of the player in a match against another one.</summary>
    public PVPTeamIndex Team { get; init; } = PVPTeamIndex.Team1;

    /// <summary>Who decides in a match.</summary>
    public IMatchServer? Match { get; set; }

    public bool IsPVP => EnterMode == BattleEnterMode.PVP;

    /// <summary>Whose turn it is; null between turns.</summary>
    public Character? nowActionCharacter { get; set; }

    /// <summary>Whom she wants to attack, each once, in the order of her choice.</summary>
    public List<Character> clickTargets { get; } = [];

    public Character? LastClickTarget => clickTargets.LastOrDefault();

    /// <summary>What effects have called up, foes and terrain. It comes by <see cref="Arrive"/>, once the action is over in which it was called.</summary>
    public Queue<Func<Task>> Arrivals { get; } = [];

    /// <summary>Whether attacks can be answered at all.</summary>
    public bool isCounterAttackDetect { get; set; } = true;

    /// <summary>A lesson wants every attack to be answered.</summary>
    public bool m_tutorialCounterAttack { get; set; }

    public async Task Arrive()
    {
        Land();
        while (Arrivals.TryDequeue(out var arrival)) await arrival();
    }

    /// <summary>Chooses a target for whose turn it is, and works out the way there.</summary>
    public void AddToClickTargets(Character clicked)
    {
        if (!clickTargets.Contains(clicked)) clickTargets.Add(clicked);
        if (!nowActionCharacter!.IsUseUlt) nowActionCharacter.characterRoute?.WeaponForwardPredictive();
    }

    /// <summary>Chooses where she lands, and works out the way there. For her ultimate she stays where she is.</summary>
    public void LandAt(Vector3 place)
    {
        nowActionCharacter!.FallPosition = place;
        if (!nowActionCharacter.IsUseUlt) nowActionCharacter.characterRoute?.WeaponBackwardPredictive(place);
    }
}
