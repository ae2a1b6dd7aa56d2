using Kelto.BattleScene;

namespace Kelto;

/// <summary>A height object that somebody has called up in battle.</summary>
public sealed class SummonedHDOData
{
    public required SceneObject root;
    public required BattleCollider collider;

    /// <summary>For how many actions it stands; 0 until it is cleared away.</summary>
    public int duration;
    public int curDuration;
    public Character? summoner;
}
