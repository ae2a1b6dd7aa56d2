using Kelto.BattleScene;

namespace Kelto;

/// <summary>
/// Leads through a battle, from state to state. The rules decide in <see cref="Fight"/> what happens; here it is asked for and shown.
/// </summary>
public sealed partial class BattleManager : GameSceneManager<BattleManager>
{
    /// <summary>So many states may pass in a frame in which there is nothing to see.</summary>
    const int MostStatesAFrame = 8;

    /// <summary>Marks whom the player can choose.</summary>
    [Authored] public BattleOutline battleOutline = null!;

    /// <summary>What is fought here.</summary>
    public Fight Fight { get; private set; } = new();

    /// <summary>The arena.</summary>
    public BattleSceneData? battleSceneData { get; set; }

    public BattleAudioConfig battleAudioConfig { get; private set; } = new();

    public IBattleState? currentState { get; private set; }

    /// <summary>The battle has begun.</summary>
    public bool IsInitDone { get; private set; }

    /// <summary>The player's units fight by themselves.</summary>
    public bool SBAI { get; private set; }

    /// <summary>How the battle has ended.</summary>
    public bool IsVictory { get; private set; }

    /// <summary>It waits while somebody talks.</summary>
    bool IsGoingOn => IsInitDone && TalkSingletonManager.Instance is not { IsTalking: true };

    Character? Actor => Fight.nowActionCharacter;

    static BattleData Data => GameManager.GetInstance()!.battleData;

    public void ChangeState(IBattleState state)
    {
        currentState?.ExitState();
        currentState = state;
        state.OnEnterState();
    }

    /// <summary>Ends the turn.</summary>
    public void RoundOver() => ChangeState(new RoundOverState());

    /// <summary>Lets the player choose her targets anew.</summary>
    public void CancelRoundAction() => ChangeState(new ClickEnemyBattleState());

    protected override void OnUpdate()
    {
        if (!IsGoingOn) return;
        currentState!.OnUpdate();
        for (var passed = 0; passed < MostStatesAFrame && currentState.IsOver && After(currentState) is { } next; passed++) ChangeState(next);
    }

    /// <summary>Signs over heads go where everybody has moved by then, and the camera too.</summary>
    protected override void OnLateUpdate()
    {
        if (!IsGoingOn) return;
        foreach (var panel in (IUserInterface?[])[Core.GetUI<HpUI>(), Core.GetUI<FunctionUI>(), Core.GetUI<ManualControlUI>()]) panel?.Update();
    }

    protected override void OnDestroyed()
    {
        battleSceneData?.Destory();
        battleSceneData = null;
        // Whoever leaves in the middle of a blow takes its slow moment along, or the battle's speed.
        GameTime.SetTimeScale(GameTime.CurrentTimeScaleRecord = 1);
    }
}
