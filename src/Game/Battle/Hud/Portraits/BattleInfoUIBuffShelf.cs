using System.Collections;

namespace Kelto.BattleScene;

/// <summary>
/// Icons of a unit's status effects. If there is not enough space for all, the icons are divided into pages, which are shown one after the other.
/// </summary>
public sealed class BattleInfoUIBuffShelf : Component
{
    const float PageSeconds = 2;

    [Authored] public SceneObject template = null!;

    readonly List<BattleBuffIconUI> buffIconList = [];
    int buffPerPage = 1, currentPage;
    Routine? pageRoutine;

    /// <summary>Number of all icons, including those on pages that are not visible now.</summary>
    public int Count { get; private set; }

    int pageNumber => (Count + buffPerPage - 1) / buffPerPage;

    public void Init(int buffPerPage)
    {
        this.buffPerPage = buffPerPage;
        template.ActiveSelf = false;
    }

    /// <summary>Shows an icon for each of these status effects. Those that never end come last. Does nothing if the list is null.</summary>
    public void SetBuffs(List<Utility>? buffList)
    {
        if (buffList is null) return;
        pageRoutine?.Stop();
        Count = 0;
        foreach (var buff in buffList.OrderBy(static buff => buff.IsPermanent))
        {
            if (buff.Preset.icon == "") continue;
            if (Count == buffIconList.Count) buffIconList.Add(new BattleBuffIconUI(template.Copy(Object)));
            buffIconList[Count++].SetUpUI(buff.Preset.icon, buff.UpdateTiming == BuffUpdateTiming.Forever ? "" : $"{buff.Duration}");
        }
        currentPage = 0;
        ShowPage();
        if (pageNumber > 1) pageRoutine = Routines.Start(Turn());
    }

    public void ClearBuffIcons()
    {
        pageRoutine?.Stop();
        foreach (var icon in buffIconList) icon.Release();
        buffIconList.Clear();
        Count = 0;
    }

    protected override void OnDestroyed() => pageRoutine?.Stop();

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
