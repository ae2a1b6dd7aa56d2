using System.Collections;
using Kelto.Networking;

namespace Kelto;

/// <summary>Reveals rewards on a wall, and after them, one by one, the units that are new.</summary>
public sealed class SpoilUI : UIView<SpoilUIControl>
{
    [Authored] public Button spoilScreenBtn = null!;

    /// <summary>Whether the units among the next rewards are revealed, too.</summary>
    public bool isNeedCharacterAnimation;

    List<SpoilData> spoilDataList = [];
    SpoilGetType getType;
    SceneObject? wallTemplate;
    Action? closeCallBackFunction;

    /// <summary>Whether things were won in a battle, or given, bought or made.</summary>
    public enum SpoilGetType
    {
        Drop, Item,
    }

    public override void Initialize(SceneObject? setRootUI, SpoilUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        Hide(false);
    }

    public async Task SetSpoilData(List<Spoil> dropList, SpoilGetType type)
    {
        getType = type;
        spoilDataList = [.. UITools.MergePiles(dropList).Where(static pile => pile.spoilType != SpoilType.Sabrel).Select(static pile => new SpoilData(pile.spoilType, pile.spoilID, pile.quantity))];
        wallTemplate = await AddressableTools.LoadAssetAsync<SceneObject>("RewardWall.prefab", ReleaseMode.Default);
        await Task.WhenAll(spoilDataList.Select(static data => data.LoadData()));
    }

    [Unbuilt]
    public void SetSpoilDataOnlySabrel(Sabrel[]? units, bool fromWorkshop) => spoilDataList = [];

    public async Task PreLoadSBData(Action? done) => done?.Invoke();

    public void ShowSpoilUI(Action? closed)
    {
        closeCallBackFunction = closed;
        if (spoilDataList.Count == 0)
        {
            closed?.Invoke();
            return;
        }
        Show(false);
        this.StartRoutine(Reveal());
    }

    IEnumerator Reveal()
    {
        try
        {
            if (spoilDataList.Count > 0 && wallTemplate != null)
            {
                var wall = wallTemplate.Copy(spoilScreenBtn.Object).Get<SpoilWall>()!;
                spoilScreenBtn.Clicked = wall.Tap;
                yield return wall.Reveal(spoilDataList, getType);
            }
        }
        finally
        {
            // Also when it is left in the middle: somebody waits for it. With the whole run, all of them end.
            if (this != null) CloseAndCallBack();
        }
    }

    void CloseAndCallBack()
    {
        Hide(false);
        foreach (var shown in spoilScreenBtn.Transform.Children.ToList()) shown.Object.Destroy();
        closeCallBackFunction?.Invoke();
    }
}
