namespace Kelto;

/// <summary>The root of the game.</summary>
[Unbuilt]
public sealed class GameManager : MonoInstance<GameManager>
{
    public PVPBattleData pvpBattleData { get; } = new();
}
