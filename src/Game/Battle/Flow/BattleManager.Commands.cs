using Kelto.BattleScene;
using static Kelto.BattleScene.BattleInfoUI;

namespace Kelto;

// What the player's buttons do.
public sealed partial class BattleManager
{
    /// <summary>Whoever is tinted must still be recognised.</summary>
    const float TintStrength = 0.2f;

    /// <summary>Lies over those with whom a planned attack has nothing to do.</summary>
    static readonly Color quiet = Color.FromBytes(70, 64, 100, 56);

    /// <summary>Whether the player wants to leave, as long as that is asked.</summary>
    Action? question;

    /// <summary>Lets the player's units fight by themselves, or no longer. It holds from the next moment at which somebody chooses.</summary>
    public void ToggleAutoBattle()
    {
        GameManager.GetInstance()!.AutoBattle = SBAI = !SBAI;
        Core.GetUI<FunctionUI>()!.SetAutoButtonSprite(SBAI);
        Core.GetSystem<ActionLineSystem>()!.OnToggleSbAi();
    }

    /// <summary>Lets the turn pass. Whoever does that takes heart.</summary>
    public void OnClickStandBy()
    {
        if (currentState is not (ClickEnemyBattleState or ClickFallAreaBattleState) || IsLedByComputer) return;
        if (Core.GetSystem<PVPSystem>() is { } match)
        {
            if (match.isReady) match.CheckPassStandby(Actor!.BattleID);
            return;
        }
        Fight.Standby();
        RoundOver();
    }

    /// <summary>Changes whom a unit goes for by herself, in this battle and from now on.</summary>
    public void ChangeAiStrategy(Character unit, AiStrategy strategy)
    {
        unit.AiStrategy = strategy;
        var teams = UserNetwork.GetInstance()!.TeamNetwork;
        for (var slot = 0; slot < Team.MAX_MEMBER_COUNT; slot++)
            if (unit.SBID != 0 && teams.CurrentTeam[slot] == unit.SBID) teams.CurrentTeam.SetAiStrategy(slot, (int)strategy);
        teams.AddModifiedTeam(teams.CurrentTeamIndex);
    }

    void BindButtons()
    {
        var (commands, line) = (Core.GetUI<FunctionUI>()!, Core.GetSystem<ActionLineSystem>()!);
        commands.SetAutoButton(ToggleAutoBattle);
        commands.SetOptionButtonListener(Core.GetUI<OptionUI>()!.Open);
        commands.SetUltSkillButtonListener(() => line.OnActivatingUltimateSKill());
        commands.SetStandByButtionListioner(OnClickStandBy);
        Core.GetSystem<AISystem>()!.SetAutoUlt(AiStrategyUI.UsesUltimates);

        var (portraits, info, camera) = (Core.GetUI<ActionLineUI>()!, Core.GetUI<BattleInfoUI>()!, Core.GetSystem<BattleCameraSystem>()!);
        portraits.SetNowActionUiInfoButton(() => Tell(Actor, BattleInfoUIPlacement.NowCharacter, BattleInfoPageMode.Information));
        portraits.SetNowActionUiBuffButton(() => Tell(Actor, BattleInfoUIPlacement.NowCharacter, BattleInfoPageMode.Buff));
        portraits.SetTargetActionUiInfoButton(() => Tell(portraits.TargetActionUI.NowCharacter, BattleInfoUIPlacement.TargetCharacter, BattleInfoPageMode.Information));
        portraits.SetTargetActionUiBuffButton(() => Tell(portraits.TargetActionUI.NowCharacter, BattleInfoUIPlacement.TargetCharacter, BattleInfoPageMode.Buff));
        info.OnClose = () =>
        {
            if (IsChoosing) camera.StartNextCharacterMovement();
        };

        // While the player is choosing, she also sees of whom she reads, beside the panel.
        void Tell(Character? unit, BattleInfoUIPlacement placement, BattleInfoPageMode mode)
        {
            info.OpenBattleInfoUI(unit, placement, mode);
            if (IsChoosing && unit is not null) camera.SetFollowedCharacter(unit, placement == BattleInfoUIPlacement.NowCharacter ? -1 : 1);
        }
    }

    bool IsChoosing => currentState is ClickEnemyBattleState && !IsLedByComputer;

    /// <summary>Asks whether the player wants to leave. That counts as a defeat.</summary>
    public void AskToGiveUp()
    {
        var canvas = SystemUI.GetInstance()!;
        canvas.OpenDialog2Button(Tools.GetSystemText(SystemText.ExitBattle), Tools.GetSystemText(SystemText.ExitBattleDescription),
            new PublicButton.ButtonEntry { buttonState = PublicButton.ButtonState.Highlight, onClick = GiveUp }, new PublicButton.ButtonEntry());
        question = canvas.dialogUI.Reopen;
    }

    /// <summary>The battle has ended before the player has answered.</summary>
    public void DropQuestion()
    {
        if (question is not null && SystemUI.GetInstance()?.dialogUI is { } dialog && dialog.Reopen == question) dialog.Close();
    }

    public void GiveUp() => End(new GameOverBattleState(isGivenUp: true), isVictory: false);

    /// <summary>Ends the battle, wherever it stands. It cannot have two ends.</summary>
    public void End(GameOverBattleState end, bool isVictory)
    {
        if (currentState is GameOverBattleState) return;
        IsVictory = isVictory;
        ChangeState(end);
    }

    /// <summary>All is chosen.</summary>
    public void ConfirmAttack() => ChangeState(Confirm());

    /// <summary>Aims at somebody, whom the panels then show.</summary>
    public void AddToClickTargets(Character clicked)
    {
        Fight.AddToClickTargets(clicked);
        Core.GetSystem<ActionLineSystem>()?.OnTargetClickedEvent(clicked);
    }

    /// <summary>Aims at somebody else, while the player already looks for a place to land.</summary>
    public void AimInstead(Character clicked)
    {
        Fight.clickTargets.Clear();
        Core.GetSystem<ActionLineSystem>()!.ClearTargets();
        AddToClickTargets(clicked);
        Core.GetSystem<BattleCameraSystem>()!.StartClickOnEnemyMovement();
        ChangeState(new ClickFallAreaBattleState());
    }

    /// <summary>On which side the attack of whose turn it is looks for targets.</summary>
    public FactionLimitation Aim => Actor is { IsUseUlt: true, UltimateSkill: { } ultimate } ? ultimate.UltTargetFaction : FactionLimitation.Enemy;

    /// <summary>The nearest one under the pointer at whom whose turn it is can aim; nobody where the pointer is on a panel.</summary>
    public Character? FindTapped(FactionLimitation side) => Fight.RaycastAllCharacter(Core.GetSystem<BattleCameraSystem>()!.MainCamera, Input.Pointer)
        .Select(static hit => hit.transform.Object.Get<CharacterOnClick>()?.character).FirstOrDefault(unit => unit is not null && CanAimAt(unit, side));

    /// <summary>The angry one sees only herself and who has made her so, and the frightened one does not dare.</summary>
    public bool CanAimAt(Character unit, FactionLimitation side) => !unit.IsDead && side switch
    {
        FactionLimitation.Self => unit == Actor,
        FactionLimitation.Friend => unit.Faction == Faction.Sabrel,
        FactionLimitation.Enemy => unit.Faction == Faction.Monster,
        _ => true,
    } && (side == FactionLimitation.Self || !Fight.Rules.IsAfraidOf(Actor, unit) && (Actor?.HasBuff(UtilityCommand.ANGER) != true || Fight.Rules.IsAngryAt(Actor, unit)));

    /// <summary>Whether whose turn it is can aim at anybody.</summary>
    public bool HasAim => Fight.Characters.GetAllCharacter().Exists(unit => CanAimAt(unit, Aim));

    /// <summary>Tints those whom an attack would reach, while others step back who have nothing to do with it. With nobody, all are as usual.</summary>
    public void ShowReached(ICollection<Character> reached)
    {
        var tint = ConfigTools.BattleRouteConfig.anotherConfig.An_OutGhostColor with { A = TintStrength };
        foreach (var unit in Fight.Characters.GetAllCharacter()) unit.model?.SetModelGhostColor(TintOf(unit), Color.Clear);

        Color TintOf(Character unit) => reached.Contains(unit) ? tint : reached.Count > 0 && !IsConcerned(unit) ? quiet : Color.Clear;
    }

    /// <summary>She has the turn, or a planned attack is about her.</summary>
    public bool IsConcerned(Character unit) => unit == Actor || Fight.clickTargets.Contains(unit) || unit.Appearance.hpObject.OrNull() is { IsConcerned: true };

    /// <summary>Whom the ultimate would reach that is about to be used.</summary>
    public List<Character> Victims { get; private set; } = [];

    /// <summary>Outlines all whom the ultimate of whose turn it is would reach, and tells of each what it would take.</summary>
    public void ShowVictims(bool isShown)
    {
        Victims = isShown ? Fight.Rules.FindUltimateTargets() : [];
        battleOutline.RemoveTargetByType(BattleOutLineType.Ult);
        if (Victims is [var first, ..]) battleOutline.ChangeColorByFaction(first);
        foreach (var unit in Victims)
        {
            battleOutline.AddTarget(unit.Appearance.SceneObject, BattleOutLineType.Ult);
            Core.GetSystem<ActionLineSystem>()!.ShowForecast(unit);
        }
        ShowReached(Victims);
    }

    /// <summary>Tints those with whom somebody would make a formation, until others are reached.</summary>
    public void ShowJoined(IEnumerable<Character> members)
    {
        var tint = ConfigTools.BattleRouteConfig.anotherConfig.An_WayColor with { A = TintStrength };
        foreach (var unit in members) unit.model?.SetModelGhostColor(tint, Color.Clear);
    }
}
