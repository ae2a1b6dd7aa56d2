using Kelto.BattleScene;

namespace Kelto;

/// <summary>A terrain object on which units can stand.</summary>
public interface IHeightDifferenceObject
{
    /// <summary>Effect on the units that stand on the object; null if it has none.</summary>
    BattleEvent? battleEvent { get; }

    Utility? Utility => battleEvent.OrNull()?.GetUtility;

    void Init();

    void CheckBattleEvent(List<Character> characterList);
}
