using System.Collections;

namespace Kelto.BattleScene;

/// <summary>Icons of a unit's status effects. If there are too many, the pages are shown one after the other.</summary>
public sealed class BattleInfoUIBuffShelf : Component
{
    const float PageSeconds = 2;

    [Authored] public SceneObject template = null!;

    readonly List<BattleBuffIconUI> buffIconList = [];
    int buffPerPage = 1, currentPage;
    Routine? turning;

    /// <summary>Number of icons on all pages.</summary>
    public int Count { get; private set; }

    int pageNumber => (Count + buffPerPage - 1) / buffPerPage;

    public void Init(int buffPerPage)
    {
        this.buffPerPage = buffPerPage;
        template.ActiveSelf = false;
    }

    /// <summary>Shows the icons of these status effects. Status effects that the unit always has come last.</summary>
    public void SetBuffs(List<Utility>? buffList)
    {
        if (buffList is null) return;
        turning?.Stop();
        Count = 0;
        foreach (var buff in buffList.OrderBy(static buff => buff.IsPermanent))
        {
            if (buff.Preset.icon == "") continue;
            if (Count == buffIconList.Count) buffIconList.Add(new BattleBuffIconUI(template.Copy(Object)));
            buffIconList[Count++].SetUpUI(buff.Preset.icon, buff.UpdateTiming == BuffUpdateTiming.Forever ? "" : $"{buff.Duration}");
        }
        currentPage = 0;
        ShowPage();
        if (pageNumber > 1) turning = Routines.Start(Turn());
    }

    public void ClearBuffIcons()
    {
        turning?.Stop();
        foreach (var icon in buffIconList) icon.Release();
        buffIconList.Clear();
        Count = 0;
    }

    protected override void OnDestroyed() => turning?.Stop();

    IEnumerator Turn()
    {
        while (true)
        {
            yield return Wait.Seconds(PageSeconds);
            currentPage = (currentPage + 1) % pageNumber;
            ShowPage();
        }
    }

    void ShowPage()
    {
        for (var i = 0; i < buffIconList.Count; i++)
        {
            if (i < Count && i / buffPerPage == currentPage) buffIconList[i].Show(0);
            else buffIconList[i].Hide(0);
        }
    }
}
