/*
 * Plays matches against another player in a game client and checks how server results drive the
 * turns. Begin connects, starts the match and opens the battle scene; UntilTurnOf then skips units
 * until the wanted side has the turn. For their own side the tests tap like a player, and for the
 * other side they hand messages to PVPBattleExecutor as if the server had sent them. The battle
 * state shows what is awaited: ClickEnemyBattleState a tap, PVPWaitServerState a result.
 */
using Kelto.BattleScene;
using static Kelto.Tests.BattleField;

namespace Kelto.Tests;

public sealed class MatchTests
{
    static PVPBattleData Data => GameManager.GetInstance()!.pvpBattleData;

    [Fact]
    public void MatchUsesServerResultsAndWaitsForOtherPlayer() => GameClient.Play(async game =>
    {
        await Begin(game);
        var fight = Manager.Fight;
        // Both teams of five share one range of IDs without duplicates, so a message can name a
        // unit by its BattleID alone.
        Assert.Equal([0, 1, 2, 3, 4, 5, 6, 7, 8, 9], fight.Characters.GetAllCharacter().Select(static unit => unit.BattleID).Order());
        // Begin has set the stored health of one friend to 40, yet a match has to start with full
        // health for all.
        Assert.All(fight.Characters.GetAllCharacter(), static unit => Assert.Equal(1, unit.HpProportion));

        await UntilTurnOf(game, Faction.Sabrel);
        var actor = fight.nowActionCharacter!;
        Tap(fight.Characters.EnemyAliveList[0]);
        await game.Until(static () => CanSelectLanding);
        TapLandingPosition();
        await game.Until(static () => Manager.currentState is CharacterActingState);
        Assert.NotEmpty(fight.Rules.roundAction.attackActions);

        await UntilTurnOf(game, Faction.Monster);
        (actor, var target) = (fight.nowActionCharacter!, fight.Characters.SabrelAliveList[0]);
        // The message lands the actor where it stands, but its triggered counterattack names this
        // other point. FallPosition has to equal it, so the counterattack's end wins over
        // fallPosition.
        var end = actor.Position + Vector3.UnitX / 2;
        User.PVPBattleExecutor.UpdataClickFallData(new PVPAttackFallDataMessage
        {
            canFall = true, nowBattleID = actor.BattleID, clickTargetBattleIDs = [target.BattleID], fallPosition = actor.Position,
            counterAttackInfoMessage = new PVPCounterAttackInfoMessage
            {
                characterBattleID = actor.BattleID, enemyBattleID = target.BattleID, isTrigger = true, counterAttackType = CounterAttackType.CounterAttack, endFall = end,
            },
            damageTemps = [new PVPDamageTemp { undererBattleID = target.BattleID, damage = 7, unyong = 13 }], gameOverMessage = new PVPGameOverMessage { winner = (int)Data.myTeamIndex },
        });
        await game.Until(static () => Manager.currentState is CharacterActingState);
        // Finding exactly the 7 and 13 of the message shows that the client takes over these
        // values instead of calculating its own.
        var hit = fight.Rules.roundAction.attackActions[0].damageActions.First(hit => hit.underer == target);
        Assert.Equal((7, 13, end), (hit.damage, hit.unyong, actor.FallPosition));
        await game.Until(static () => Scenes.FindObject("EndUI/Leave") is not null);
        Assert.True(Manager.IsVictory);
        Assert.False(User.WebSocketManager.IsConnected);
    });

    /// <param name="awaitsReadiness">True if the client waits for the other player to be ready, false if it waits for an action.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void LostConnectionEndsMatch(bool awaitsReadiness) => GameClient.Play(async game =>
    {
        await Begin(game);
        await UntilTurnOf(game, Faction.Monster);
        User.WebSocketManager.Close();
        // The loss has to be noticed in both waiting states. The battle already waits for an
        // action, so the other state is entered by hand, with isReady false to keep it waiting.
        if (awaitsReadiness)
        {
            Core.GetSystem<PVPSystem>()!.isReady = false;
            Manager.ChangeState(new PVPWaitForReadyState());
        }
        await game.Tap("dialogUI/Box/Buttons/button1");
        await game.Until(static () => Scenes.FindObject("EndUI/Leave") is not null);
        Assert.False(Manager.IsVictory);
    });

    [Fact]
    public void TesterCommandForMoraleGoesThroughServer() => GameClient.Play(async game =>
    {
        await Begin(game);
        await TesterPanelTests.Open(game);
        await UntilTurnOf(game, Faction.Sabrel);
        // The reply says that the morale of all own characters is set to 20. The value itself is
        // polled, because it may change later than the reply appears.
        await TesterPanelTests.Check(game, "SetSBUnyong@20", "設定所有我方角色昂揚值為 20");
        await game.Until(static () => Manager.Fight.Characters.SabrelAliveList.TrueForAll(static unit => unit.GetUnyoungValue() == 20));
        await UntilTurnOf(game, Faction.Monster);
        // During the other side's turn the command is refused as incorrect.
        await TesterPanelTests.Check(game, "SetSBUnyong@30", "命令不正確");
    });

    /// <summary>The other player's client is faster, so the results of several turns arrive while this one still shows its own attack.</summary>
    [Fact]
    public void EarlyAndRepeatedServerResultsCountOnceInTheirTurn() => GameClient.Play(async game =>
    {
        await Begin(game);
        await UntilTurnOf(game, Faction.Sabrel);
        var fight = Manager.Fight;
        var (target, enemies) = (fight.Characters.SabrelAliveList[^1], fight.Characters.EnemyAliveList);
        Tap(enemies[^1]);
        await game.Until(static () => CanSelectLanding);
        TapLandingPosition();
        await game.Until(static () => Manager.currentState is CharacterActingState);
        // Gives the enemies weights of -10, -9, -8 and so on. The lowest acts next, so the coming
        // turns go to enemies 0, 1 and 2, matching the results sent below.
        foreach (var (weight, unit) in enemies.Index()) unit.Attr.CurrentWeight = weight - 10;
        var (health, waits) = (target.GetHp(), enemies[1].WaitingPeriods);
        // The own attack is still being shown, so these results have to be kept until their units
        // get the turn.
        Attack(enemies[0], target, damage: 7);
        Skip(enemies[1]);
        // A result that arrives twice must not count for the next unit.
        Skip(enemies[1]);

        await game.Until(() => fight.nowActionCharacter == enemies[2] && Manager.currentState is PVPWaitServerState);
        Assert.Equal((health - 7, waits + 1), (target.GetHp(), enemies[1].WaitingPeriods));
        // A leftover copy of the skip would cost enemy 2 its turn within these frames. The attack
        // that follows is new and has to count, which makes 7 + 5 = 12 damage in total.
        await game.Frames(60);
        Assert.Equal(enemies[2], fight.nowActionCharacter);
        Attack(enemies[2], target, damage: 5);
        await game.Until(() => target.GetHp() == health - 12);
    });

    [Fact]
    public void UltimateOfTheOtherPlayerComesBeforeTheWaitingUnit() => GameClient.Play(async game =>
    {
        await Begin(game);
        await UntilTurnOf(game, Faction.Monster);
        var (fight, waiting) = (Manager.Fight, Manager.Fight.nowActionCharacter!);
        var unit = fight.Characters.EnemyAliveList.First(unit => unit != waiting && unit.UltimateSkill is { UltTargetFaction: FactionLimitation.Enemy });
        // The reservation lets a unit act that does not have the turn, and the attack message then
        // supplies its hits. Afterwards the interrupted unit has to get its turn back.
        User.PVPBattleExecutor.ReserveUltimateSkillResponse(new PVPUltimateSkillResponse { battleID = unit.BattleID, isUseUlt = true });
        Attack(unit, fight.Characters.SabrelAliveList[0], damage: 9);
        await game.Until(static () => Manager.currentState is CharacterActingState);
        Assert.Equal((unit, true), (fight.nowActionCharacter, unit.IsUseUlt));
        await game.Until(() => Manager.currentState is PVPWaitServerState && fight.nowActionCharacter == waiting);
    });

    [Fact]
    public void UnitWithoutTargetAsksTheServerToSkipItsTurn() => GameClient.Play(async game =>
    {
        await Begin(game);
        await UntilTurnOf(game, Faction.Sabrel);
        var (fight, actor) = (Manager.Fight, Manager.Fight.nowActionCharacter!);
        foreach (var enemy in fight.Characters.EnemyAliveList)
        {
            // Being afraid of an enemy rules it out as a target, so one effect per enemy leaves
            // the actor none. Adding the BattleID gives each effect its own ID.
            var fear = SmallFight.CreateStatusEffect(UtilityCommand.FEAR, 3);
            fear.ID += enemy.BattleID;
            SmallFight.AddEffect(actor, fear, enemy);
        }
        Manager.ToggleAutoBattle();
        // It is still the actor's turn, but with nothing to attack the client waits for the
        // server, whose answer passes the turn on.
        await game.Until(static () => Manager.currentState is PVPWaitServerState);
        Assert.Equal((actor, 0), (fight.nowActionCharacter, fight.clickTargets.Count));
        await game.Until(() => fight.nowActionCharacter is { } next && next != actor);
    });

    /// <summary>
    /// Enters where a server response would, without using the connection, and works for units of
    /// either side.
    /// </summary>
    static void Skip(Character unit) => User.PVPBattleExecutor.PassStandby(new PVPPassStandbyResponse { battleID = unit.BattleID });

    /// <summary>
    /// A plain attack: the attacker lands where it stands, and the empty counterattack message
    /// leaves isTrigger false.
    /// </summary>
    static void Attack(Character attacker, Character target, float damage) => User.PVPBattleExecutor.UpdataClickFallData(new PVPAttackFallDataMessage
    {
        canFall = true, nowBattleID = attacker.BattleID, clickTargetBattleIDs = [target.BattleID], fallPosition = attacker.Position,
        counterAttackInfoMessage = new PVPCounterAttackInfoMessage(), damageTemps = [new PVPDamageTemp { undererBattleID = target.BattleID, damage = damage }],
    });

    static async Task Begin(GameClient game)
    {
        await MainScreen.Enter(game);
        // The socket gets the cookies of the login before it connects.
        User.WebSocketManager.SetCookies(User.NetworkManager.cookies);
        Assert.True(await User.WebSocketManager.Connect((await User.PvpNetwork.ConnectionToMain())!.pvpURL + "/PVP"));
        User.WebSocketManager.SendCommand(SBCommand.AskBattleStart);
        await game.Until(static () => Data.enemySabrelList.Count == 5);
        User.SabrelNetwork.SabrelDict[Data.BattleTeamFriend[0]].HP = 40;
        var root = GameManager.GetInstance()!;
        root.EnterMode = BattleEnterMode.PVP;
        root.battleData.Begin(StagePreset.Instance.DictID[102]);
        ButtonFunctionTools.OpenBattleScene(AddressableTools.LoadUIType.Full);
        await game.Until(static () => BattleManager.GetInstance() is { IsInitDone: true });
    }

    /// <summary>Skips the turns of all units until a unit of this side has the turn.</summary>
    static async Task UntilTurnOf(GameClient game, Faction side)
    {
        var fight = Manager.Fight;
        while (true)
        {
            // The actor alone is not enough, because the state shows whether the battle is ready
            // for its action. Between turns the actor can be null.
            await game.Until(() => fight.nowActionCharacter is { } actor
                && (actor.Faction == Faction.Sabrel ? Manager.currentState is ClickEnemyBattleState : Manager.currentState is PVPWaitServerState));
            if (fight.nowActionCharacter!.Faction == side) return;
            Skip(fight.nowActionCharacter!);
            // Gives the battle time to leave this turn; otherwise the next check could see the
            // same unit and skip it twice.
            await game.Frames(2);
        }
    }
}
