using Kelto.BattleScene;

namespace Kelto;

/// <summary>An effect on a fighter.</summary>
[Unbuilt]
public class Utility
{
    /// <summary>Lets it act on someone, or stay with her. False where its condition does not hold.</summary>
    public virtual bool Cast(Character utilizator, bool isCounterAttack) => false;
}
