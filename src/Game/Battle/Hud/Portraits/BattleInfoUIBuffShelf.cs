using System.Collections;

namespace Kelto.BattleScene;

/// <summary>The signs of what works on somebody. Where there are too many, they take turns page by page.</summary>
public sealed class BattleInfoUIBuffShelf : Component
{
    const float PageSeconds = 2;

    [Authored] public SceneObject template = null!;

    readonly List<BattleBuffIconUI> buffIconList = [];
    int shown, buffPerPage = 1, currentPage;
    Routine? turning;

    int pageNumber => (shown + buffPerPage - 1) / buffPerPage;

    public void Init(int buffPerPage)
    {
        this.buffPerPage = buffPerPage;
        template.ActiveSelf = false;
    }

    public void SetBuffs(List<Utility>? buffList)
    {
        if (buffList is null) return;
        turning?.Stop();
        shown = 0;
        foreach (var buff in buffList)
        {
            if (buff.Preset.icon == "") continue;
            if (shown == buffIconList.Count) buffIconList.Add(new BattleBuffIconUI(template.Copy(Object)));
            buffIconList[shown++].SetUpUI(buff.Preset.icon, buff.UpdateTiming == BuffUpdateTiming.Forever ? "" : $"{buff.Duration}");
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
        shown = 0;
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
            if (i < shown && i / buffPerPage == currentPage) buffIconList[i].Show(0);
            else buffIconList[i].Hide(0);
        }
    }
}
