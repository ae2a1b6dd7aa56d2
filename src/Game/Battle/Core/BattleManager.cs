using System.Collections;
using Kelto.BattleScene;

namespace Kelto;

/// <summary>
/// The current battle. This file contains the members that cameras and animations use.
/// The files in <c>Battle/Flow</c> add the steps of a battle, those in <c>Battle/Hud</c> its panels.
/// </summary>
public sealed partial class BattleManager : GameSceneManager<BattleManager>
{
    /// <summary>Units, terrain and game logic of the battle.</summary>
    public Fight Fight { get; private set; } = new();

    /// <summary>The arena; null until it is loaded.</summary>
    public BattleSceneData? battleSceneData { get; set; }

    public BattleAudioConfig battleAudioConfig { get; set; } = new();

    /// <summary>True while the player's units fight automatically.</summary>
    public bool SBAI { get; private set; }

    /// <summary>True if the computer plays the current turn. It always plays the enemies, and the player's units if <see cref="SBAI"/> is true.</summary>
    public bool IsComputerTurn => Actor is { Faction: Faction.Monster } || SBAI;

    /// <summary>
    /// True if the current action has decided the battle: one side is defeated, and no wave or reinforcement follows. The animation of the action may still be playing.
    /// </summary>
    public bool IsDecided => Fight is { IsGameOver: true, PendingSummons.Count: 0 } && Data.GetNextUnfinishedBattleWave() is null;

    /// <summary>The side on which the current unit's attack looks for targets.</summary>
    public FactionLimitation TargetSide => Actor is { IsUseUlt: true, UltimateSkill: { } ultimate } ? ultimate.UltTargetFaction : FactionLimitation.Enemy;

    /// <summary>True if the current unit has at least one valid target.</summary>
    public bool HasValidTarget => Fight.Characters.GetAllCharacter().Exists(unit => CanTarget(unit, TargetSide));

    /// <summary>Units that the planned attack would hit.</summary>
    public List<Character> PreviewedTargets { get; private set; } = [];

    Character? Actor => Fight.nowActionCharacter;

    static BattleData Data => GameManager.GetInstance()!.battleData;

    /// <summary>
    /// Throws an exception if the player has left the battle, which ends the calling method.
    /// Call this method after each awaited load. Otherwise, objects created for a battle that no longer exists are never destroyed.
    /// </summary>
    public static void ThrowIfLeft()
    {
        if (GetInstance() is null) throw new OperationCanceledException();
    }

    // The members below are declared here, so that cameras and animations can use them. Battle/Flow and Battle/Hud implement them.

    /// <summary>True while the game plays an opening, an action or a formation.</summary>
    public partial bool IsAnimating { get; }

    /// <summary>True while the player or the computer chooses a target.</summary>
    public partial bool IsChoosing { get; }

    /// <summary>True while the player plans an attack: from the choice of a target to the choice of a landing position.</summary>
    public partial bool IsPlanning { get; }

    /// <summary>True once the result of the battle is being shown.</summary>
    public partial bool IsOver { get; }

    /// <summary>Discards the chosen targets and lets the player choose again.</summary>
    public partial void CancelRoundAction();

    /// <summary>Starts the attack with the chosen targets and landing position.</summary>
    public partial void ConfirmAttack();

    /// <summary>Asks whether the player wants to leave the battle. Leaving counts as a defeat.</summary>
    public partial void AskToGiveUp();

    /// <summary>
    /// Plays the minigame in which the player taps weak points (acupoints) of the target before an attack. The routine ends when the player has finished, and
    /// the attack continues.
    /// </summary>
    public partial IEnumerator StrikeAcupoints(Character attacker, Character target);

    /// <summary>Shows the player which status effects have started, acted or ended.</summary>
    public partial void RunUtilityActing(List<UtilityActing> list);

    /// <summary>Plays the defeat of units and removes them from the turn order.</summary>
    public partial void RunDeadActing(List<Character> defeated);

    /// <summary>Returns whether the current unit can attack another unit.</summary>
    /// <param name="side">The side on which the target must be.</param>
    public bool CanTarget(Character unit, FactionLimitation side)
    {
        if (unit.IsDead) return false;
        if (side == FactionLimitation.Self) return unit == Actor;
        if (side == FactionLimitation.Friend && unit.Faction != Faction.Sabrel || side == FactionLimitation.Enemy && unit.Faction != Faction.Monster)
            return false;
        // A frightened unit cannot attack the unit that it fears. An angry unit can only attack the unit that provoked it.
        return !Fight.Rules.IsAfraidOf(Actor, unit) && (Actor?.HasBuff(UtilityCommand.ANGER) != true || Fight.Rules.IsAngryAt(Actor, unit));
    }

    /// <summary>Sets which targets a unit prefers when it fights automatically. The setting is saved for later battles.</summary>
    public void ChangeAiStrategy(Character unit, AiStrategy strategy)
    {
        unit.AiStrategy = strategy;
        var teams = User.TeamNetwork;
        for (var slot = 0; slot < Team.MAX_MEMBER_COUNT; slot++)
            if (unit.SBID != 0 && teams.CurrentTeam[slot] == unit.SBID) teams.CurrentTeam.SetAiStrategy(slot, (int)strategy);
        teams.AddModifiedTeam(teams.CurrentTeamIndex);
    }
}
