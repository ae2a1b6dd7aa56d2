namespace Kelto.BattleScene;

public enum InfoTab { Friend, Enemy, BattleEvent }

/// <summary>Panel that shows the status effects of all units, and what the terrain does to them.</summary>
public sealed class InfoUI : BattlePanel
{
    InfoBoard board = null!;

    public override async Task Initialize(SceneObject uiCanvas)
    {
        await base.Initialize(uiCanvas);
        board = rootUI!.Get<InfoBoard>()!;
        foreach (var (i, tab) in board.tabs.Index())
            tab.Changed = isOn =>
            {
                if (isOn) RefreshInfo((InfoTab)i);
            };
        board.close.Clicked = board.behind.Clicked = () => Hide(false);
        Hide(false);
    }

    /// <summary>Opens the overview. It first shows the units of the player.</summary>
    public override void Show(bool FadeIn)
    {
        base.Show(FadeIn);
        board.tabs[(int)InfoTab.Friend].SetQuietly(true);
        RefreshInfo(InfoTab.Friend);
    }

    public void RefreshInfo(InfoTab tab)
    {
        var fight = BattleManager.GetInstance()!.Fight;
        if (tab == InfoTab.BattleEvent) board.Show(fight.Terrain.AllBattleEvent());
        else board.Show(tab == InfoTab.Friend ? fight.Characters.SabrelAliveList : fight.Characters.EnemyAliveList);
    }
}
