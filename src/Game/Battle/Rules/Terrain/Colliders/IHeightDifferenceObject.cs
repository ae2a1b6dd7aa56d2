using Kelto.BattleScene;

namespace Kelto;

/// <summary>A piece of terrain on which one stands higher, whatever its shape.</summary>
public interface IHeightDifferenceObject
{
    /// <summary>What it does to those who stand on it, if anything.</summary>
    BattleEvent? battleEvent { get; }

    Utility? Utility => battleEvent.OrNull()?.GetUtility;

    void Init();

    void CheckBattleEvent(List<Character> characterList);
}
