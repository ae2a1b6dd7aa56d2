using Kelto.BattleScene;

namespace Kelto;

/// <summary>A terrain object that was summoned during the battle.</summary>
public sealed class SummonedHDOData
{
    public required SceneObject root;
    public required BattleCollider collider;

    /// <summary>Number of turns after which the object disappears. With 0, it stays until an effect removes it.</summary>
    public int duration;
    public int curDuration;
    public Character? summoner;
}
