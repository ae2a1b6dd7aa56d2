using Kelto.BattleScene;

namespace Kelto;

public enum BattleEventType { NULL, Terrain }

/// <summary>Whom the terrain acts on after an action: who has come, who has gone, all who stand there, or who has just acted there.</summary>
public enum BattleEventTiming { Enter, Leave, UnitTurn, RoundTurn }

/// <summary>What a height object does to those who stand on it.</summary>
public sealed class BattleEvent : Component
{
    [Authored] public BattleEventType type;
    [Authored] public BattleEventTiming timing;
    [Authored] public int utilityID;
    public Utility? utility;

    /// <summary>Who stood there when it was last looked.</summary>
    public List<Character> InCharacterList = [];

    public Utility? GetUtility => utility;

    public void Init()
    {
        if (utilityID > 0) utility = UtilityFactory.CreateUtility(utilityID, -1);
    }

    /// <summary>Looks who stands on the object now.</summary>
    public void Check(BattleCollider solid, List<Character> characterList)
        => DoEvent(characterList.FindAll(character => !character.IsDead && Holds(solid, character.Position)));

    /// <summary>Whether somebody whose feet are there stands on the object.</summary>
    public static bool Holds(BattleCollider solid, Vector3 feet) => solid.ContainPoint(feet with { Y = MathF.Floor(feet.Y) });

    public void DoEvent(List<Character> newInCharacterList)
    {
        if (utility is null) return;
        var targets = timing switch
        {
            BattleEventTiming.Enter => newInCharacterList.Except(InCharacterList),
            BattleEventTiming.Leave => InCharacterList.Except(newInCharacterList),
            BattleEventTiming.RoundTurn => newInCharacterList.Where(static character => character == character.Fight.nowActionCharacter),
            _ => newInCharacterList,
        };
        foreach (var target in targets.ToArray())
        {
            var rules = target.Fight.Rules;
            var selected = rules.currentUtilitySelected;
            rules.currentUtilitySelected = target;
            utility.Cast(target, false);
            rules.currentUtilitySelected = selected;
        }
        InCharacterList = newInCharacterList;
    }
}
