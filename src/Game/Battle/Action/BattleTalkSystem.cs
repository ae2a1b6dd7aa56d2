namespace Kelto.BattleScene;

/// <summary>Voice lines of the player's units in a battle.</summary>
public sealed class BattleTalkSystem(Fight fight) : IGameSystem
{
    static readonly TalkLineState[] moments =
    [
        TalkLineState.BattleStart, TalkLineState.Attack, TalkLineState.UltimateSkill, TalkLineState.Formation, TalkLineState.OnHurt,
        TalkLineState.Injured, TalkLineState.Retreat, TalkLineState.Dead, TalkLineState.MVP, TalkLineState.Lose,
    ];

    readonly Dictionary<(Character Unit, TalkLineState Moment), TalkLineBase> talkLineDict = [];

    public Task Initialize()
    {
        foreach (var unit in fight.Characters.SabrelAliveList)
            foreach (var moment in moments)
            {
                var lines = talkLineDict[(unit, moment)] = new TalkLineBase();
                lines.LoadCharacterLinePlot(unit.PresetID, TalkLineScene.Battle, moment, TalkLineRelationShip.General);
            }
        return Task.CompletedTask;
    }

    /// <summary>
    /// Plays a voice line that fits a moment in the battle, such as an attack. If there are several, selects one at random. Returns false if there is none, for
    /// example for an enemy.
    /// </summary>
    /// <param name="isStopOthers">True to stop the voice lines of all other units.</param>
    public bool PlayVoice(Character unit, TalkLineState state, bool isStopOthers)
    {
        if (!talkLineDict.TryGetValue((unit, state), out var lines)) return false;
        lines.PlayRandomVoice(null, isStopOthers, bCanbebreak: true);
        return true;
    }
}
