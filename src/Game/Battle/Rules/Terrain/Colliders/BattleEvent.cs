using Kelto.BattleScene;

namespace Kelto;

public enum BattleEventType { NULL, Terrain }

/// <summary>
/// Selects the units that a terrain effect reaches after an action: units that have stepped onto the object, units that have left it, all units on it, or only
/// the current unit.
/// </summary>
public enum BattleEventTiming { Enter, Leave, UnitTurn, RoundTurn }

/// <summary>Effect of a terrain object on the units that stand on it.</summary>
public sealed class BattleEvent : Component
{
    [Authored] public BattleEventType type;
    [Authored] public BattleEventTiming timing;
    [Authored] public int utilityID;
    public Utility? utility;

    /// <summary>Units that stood on the object at the last check.</summary>
    public List<Character> InCharacterList = [];

    public Utility? GetUtility => utility;

    public void Init()
    {
        if (utilityID > 0) utility = UtilityFactory.CreateUtility(utilityID, -1);
    }

    /// <summary>Finds the units that stand on the object now, and casts the effect on those that <see cref="timing"/> selects.</summary>
    public void Check(BattleCollider solid, List<Character> characterList)
        => DoEvent(characterList.FindAll(character => !character.IsDead && IsOnObject(solid, character.Position)));

    /// <summary>Returns whether a unit stands on the object if its feet are at this point.</summary>
    public static bool IsOnObject(BattleCollider solid, Vector3 feet) => solid.ContainPoint(feet with { Y = MathF.Floor(feet.Y) });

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
            rules.RunNested(() =>
            {
                rules.currentUtilitySelected = target;
                return utility.Cast(target, false);
            });
        }
        InCharacterList = newInCharacterList;
    }
}
