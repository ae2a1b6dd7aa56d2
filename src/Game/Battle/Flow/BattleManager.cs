using System.Collections;
using Kelto.BattleScene;
using Kelto.Networking;

namespace Kelto;

/// <summary>
/// Leads through a battle, from state to state. The rules decide in <see cref="Fight"/> what happens; here it is asked for and shown.
/// </summary>
public sealed partial class BattleManager : GameSceneManager<BattleManager>
{
    /// <summary>How dark it is until the player's units come.</summary>
    public const float DuskBefore = 0.8f;

    /// <summary>So many states may pass in a frame in which there is nothing to see.</summary>
    const int MostStatesAFrame = 8;

    /// <summary>Marks whom the player can choose.</summary>
    [Authored] public BattleOutline battleOutline = null!;

    /// <summary>What is fought here.</summary>
    public Fight Fight { get; private set; } = new();

    /// <summary>The arena.</summary>
    public BattleSceneData? battleSceneData { get; set; }

    public BattleAudioConfig battleAudioConfig { get; set; } = new();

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

    /// <summary>Sets up the battle that <see cref="GameManager.battleData"/> tells of, and begins it.</summary>
    public async Task InitSystem()
    {
        var game = GameManager.GetInstance()!;
        Fight = new Fight(Data.Seed) { EnterMode = game.EnterMode, Team = game.pvpBattleData.myTeamIndex };
        if (!await new BattleBuilder(this).Build())
        {
            Abandon();
            return;
        }
        BindButtons();
        game.SetCameraSetting();
        game.InitGameOverCallBack();
        GameTime.CurrentTimeScaleRecord = game.UserConfig!.battleSpeed;
        GameTime.SetTimeScale(GameTime.CurrentTimeScaleRecord);
        Core.GetUI<StartUI>()!.FadeOut(0, DuskBefore, 0, null);
        ChangeState(new TalkState());
        IsInitDone = true;
    }

    /// <summary>The player may have gone back to the title while something was loaded, and nobody would ever take away what is built for a battle then.</summary>
    public static void EndIfLeft()
    {
        if (GetInstance() is null) throw new OperationCanceledException();
    }

    /// <summary>Waits for what the battle cannot go on without.</summary>
    public IEnumerator Need(Task work)
    {
        yield return Wait.Until(() => work.IsCompleted);
        if (work.Exception is not { InnerException: { } fault }) yield break;
        Log.Error(fault);
        Abandon();
    }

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

    /// <summary>The camera sees where everybody has moved by then, and signs over heads follow both.</summary>
    protected override void OnLateUpdate()
    {
        Core.GetSystem<BattleCameraSystem>()?.Update();
        if (!IsGoingOn) return;
        Core.GetUI<HpUI>()?.Update();
        Core.GetUI<DamageTextUI>()?.Update();
        Core.GetUI<FunctionUI>()?.Update();
        Core.GetUI<ActionLineUI>()?.Update();
        Core.GetUI<ManualControlUI>()?.Update();
    }

    protected override void OnDestroyed()
    {
        battleSceneData?.Destory();
        battleSceneData = null;
        // Whoever leaves in the middle of a blow takes its slow moment along, or the battle's speed.
        GameTime.SetTimeScale(GameTime.CurrentTimeScaleRecord = 1);
    }

    /// <summary>Without an arena, or with somebody who cannot be shown, there is no battle, and the player goes back.</summary>
    void Abandon()
    {
        battleSceneData = null;
        Dialogs.OpenDialog1Button(Tools.GetSystemText(SystemText.ErrorMessage), Tools.GetSystemText(SystemText.Error_RepairCondition), static () => UserNetwork.Relogin());
    }
}
