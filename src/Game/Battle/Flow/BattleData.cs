namespace Kelto.BattleScene;

/// <summary>What goes from the menus into a battle and back.</summary>
[Unbuilt]
public sealed class BattleData
{
    /// <summary>The player has won and goes on from the map.</summary>
    public bool isReturnExploreUI;

    public void ClearData() => isReturnExploreUI = false;
}
