namespace Kelto;

/// <summary>The root of the game.</summary>
[Unbuilt]
public sealed class GameManager : MonoInstance<GameManager>
{
    public GameUISystem UISystem => field ??= Get<GameUISystem>()!;
}
