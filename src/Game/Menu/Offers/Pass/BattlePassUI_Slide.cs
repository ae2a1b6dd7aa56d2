namespace Kelto.MainScene;

/// <summary>Five levels of the battle pass that are visible at the same time.</summary>
public sealed class BattlePassUI_Slide : Component
{
    [Authored] public BattlePassUI_Item[] m_BattlePassUI_Item = [];

    /// <summary>Shows the rewards of up to five levels and the player's progress.</summary>
    /// <param name="animatesUnlocks">True animates the levels that have just been unlocked.</param>
    public void SetInfo(BattlePassItemInfo[] i_infos, Pass pass, bool animatesUnlocks = false)
    {
        foreach (var (index, item) in m_BattlePassUI_Item.Index())
        {
            item.Object.ActiveSelf = index < i_infos.Length;
            if (index < i_infos.Length) item.SetInfo(i_infos[index], pass, animatesUnlocks ? index : null);
        }
    }
}
