using Kelto.BattleScene;

namespace Kelto;

[Unbuilt]
public class BattleManager : MonoInstance<BattleManager>
{
    /// <summary>Whose turn it is.</summary>
    public Character? nowActionCharacter;
}
