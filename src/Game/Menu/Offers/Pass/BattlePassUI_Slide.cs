namespace Kelto.MainScene;

/// <summary>Five levels of the pass that are visible at the same time.</summary>
public sealed class BattlePassUI_Slide : Component
{
    [Authored] public BattlePassUI_Item[] m_BattlePassUI_Item = [];

    /// <inheritdoc cref="BattlePassUI.Refresh"/>
    public void SetInfo(BattlePassItemInfo[] i_infos, Pass pass, bool isNews = false)
    {
        foreach (var (place, item) in m_BattlePassUI_Item.Index())
        {
            item.Object.ActiveSelf = place < i_infos.Length;
            if (place < i_infos.Length) item.SetInfo(i_infos[place], pass, isNews ? place : null);
        }
    }
}
