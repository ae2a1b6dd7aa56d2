using System.Collections;
using Kelto.Networking;

namespace Kelto;

/// <summary>Reveals rewards on a wall, and after them, one by one, the units that are new.</summary>
public sealed class SpoilUI : UIView<SpoilUIControl>
{
    /// <summary>Who comes out of the workshop first of all is shown even to those who know her.</summary>
    const int FirstUnit = 1;

    const string UnitScene = "NewUnit.prefab", Wall = "RewardWall.prefab";

    [Authored] public Button spoilScreenBtn = null!;

    /// <summary>Whether the units among the next rewards are revealed, too.</summary>
    public bool isNeedCharacterAnimation;

    readonly HashSet<int> lastSBGetList = [];
    readonly List<int> arrived = [];
    List<SpoilData> spoilDataList = [];
    List<GetSabrelData> spoilSBList = [];
    SpoilGetType getType;
    bool isWorkShop;
    Action? closeCallBackFunction;

    /// <summary>What the sign over the things calls them: the player's harvest, or things that she receives.</summary>
    public enum SpoilGetType
    {
        Drop, Item,
    }

    bool IsAnyoneShown => spoilSBList.Exists(unit => CheckIsFirstGet(unit.preset.ID)) || isWorkShop && spoilSBList is [{ preset.ID: FirstUnit }, ..];

    public override void Initialize(SceneObject? setRootUI, SpoilUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        User.UserNetworkEvent.Illustration_SB_BeforeGet.Register(RememberOwned);
        Hide(false);
    }

    public Task SetSpoilData(List<Spoil> dropList, SpoilGetType type)
    {
        var piles = UITools.MergePiles(dropList).ToLookup(static pile => pile.spoilType == SpoilType.Sabrel);
        SetUnits(isNeedCharacterAnimation ? piles[true].Select(static pile => pile.spoilID) : [], fromWorkshop: false);
        (getType, isNeedCharacterAnimation) = (type, false);
        spoilDataList = [.. piles[false].Select(static pile => new SpoilData(pile.spoilType, pile.spoilID, pile.quantity))];
        return Task.WhenAll(spoilDataList.Select(static data => data.LoadData()));
    }

    public void SetSpoilDataOnlySabrel(Sabrel[]? units, bool fromWorkshop)
    {
        spoilDataList = [];
        SetUnits((units ?? []).Select(static unit => unit.PresetID), fromWorkshop);
    }

    /// <summary>Fetches what the reveal of rewards will show.</summary>
    public static Task PreLoad(List<Spoil> drops) => Task.WhenAll(
        [AddressableTools.LoadAssetAsync<SceneObject>(Wall), .. drops.Select(static drop => new SpoilData(drop.spoilType, drop.spoilID, drop.quantity).LoadData())]);

    public async Task PreLoadSBData()
    {
        if (IsAnyoneShown) await AddressableTools.LoadAssetAsync<SceneObject>(UnitScene);
        await Task.WhenAll(spoilSBList.Select(static unit => unit.Load()));
    }

    public void ShowSpoilUI(Action? closed)
    {
        closeCallBackFunction = closed;
        arrived.Clear();
        if (spoilDataList.Count == 0 && !IsAnyoneShown)
        {
            closed?.Invoke();
            return;
        }
        Show(false);
        this.StartRoutine(Reveal());
    }

    /// <summary>Whether a unit was not there yet when units were last about to come in.</summary>
    public bool CheckIsFirstGet(int sbPresetID) => !lastSBGetList.Contains(sbPresetID);

    IEnumerator Reveal()
    {
        // Whoever comes is on her way while the player looks at the things.
        PreLoadSBData().Forget();
        try
        {
            if (spoilDataList.Count > 0) yield return Open<SpoilWall>(Wall, wall =>
            {
                spoilScreenBtn.Clicked = wall.Tap;
                return wall.Reveal(spoilDataList, getType);
            });
            if (IsAnyoneShown) yield return Open<NewUnitUI>(UnitScene, RevealUnits);
        }
        finally
        {
            // Also when it is left in the middle: somebody waits for it. With the whole run, all of them end.
            if (this != null) CloseAndCallBack();
        }
    }

    IEnumerator RevealUnits(NewUnitUI scene)
    {
        for (var i = 0; i < spoilSBList.Count; i++)
        {
            var id = spoilSBList[i].preset.ID;
            var isNew = CheckIsFirstGet(id);
            if (!isNew && (!isWorkShop || scene.IsSkipping)) continue;
            yield return scene.Reveal(spoilSBList[i], isNew, isLast: i == spoilSBList.Count - 1);
            lastSBGetList.Add(id);
            if (isNew) arrived.Add(id);
        }
    }

    /// <summary>Shows a part of the reveal for as long as it takes.</summary>
    IEnumerator Open<T>(string template, Func<T, IEnumerator> reveal) where T : Component
    {
        var loading = AddressableTools.LoadAssetAsync<SceneObject>(template);
        yield return Wait.Until(() => loading.IsCompleted);
        if (loading.Result is not { } found) yield break;
        var part = found.Copy(spoilScreenBtn.Object).Get<T>()!;
        yield return reveal(part);
        part.Object.Destroy();
    }

    void CloseAndCallBack()
    {
        Hide(false);
        foreach (var part in spoilScreenBtn.Transform.Children.ToList()) part.Object.Destroy();
        // What waited may belong to a place that ends.
        (var goOn, closeCallBackFunction) = (closeCallBackFunction, null);
        // Others have their turn later.
        if (arrived is [var companion] && TutorialAccessControl.HasPassSpa()) FirstMeeting.Tell(companion, () => goOn?.Invoke());
        else goOn?.Invoke();
    }

    void SetUnits(IEnumerable<int> presets, bool fromWorkshop)
    {
        isWorkShop = fromWorkshop;
        spoilSBList = [.. SabrelPreset.Instance.FindAll(presets).Select(static row => new GetSabrelData(row))];
    }

    void RememberOwned()
    {
        lastSBGetList.Clear();
        lastSBGetList.UnionWith(User.SabrelNetwork.SabrelDict.Values.Select(static unit => unit.PresetID));
    }
}
