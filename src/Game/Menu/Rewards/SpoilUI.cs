using System.Collections;
using Kelto.Networking;

namespace Kelto;

/// <summary>Presents rewards on a wall with windows, then each new unit in a scene of its own.</summary>
public sealed class SpoilUI : UIView<SpoilUIControl>
{
    /// <summary>
    /// ID of a unit that is always presented if it is the first one that the player receives at random in the workshop, even if the player already owns it.
    /// </summary>
    const int FirstUnit = 1;

    const string UnitTemplate = "NewUnit.prefab", WallTemplate = "RewardWall.prefab";

    [Authored] public Button spoilScreenBtn = null!;

    /// <summary>True if the units among the next rewards are introduced with an animation of their own.</summary>
    public bool isNeedCharacterAnimation;

    readonly HashSet<int> lastSBGetList = [];
    readonly List<int> newUnits = [];
    List<SpoilData> spoilDataList = [];
    List<GetSabrelData> spoilSBList = [];
    SpoilGetType getType;
    bool isWorkShop;
    Action? closeCallBackFunction;

    /// <summary>Selects the heading above the rewards: "收穫" for <c>Drop</c>, "獲得道具" for <c>Item</c>.</summary>
    public enum SpoilGetType
    {
        Drop, Item,
    }

    bool HasUnitsToPresent => spoilSBList.Exists(unit => CheckIsFirstGet(unit.preset.ID)) || isWorkShop && spoilSBList is [{ preset.ID: FirstUnit }, ..];

    public override void Initialize(SceneObject? setRootUI, SpoilUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        User.UserNetworkEvent.Illustration_SB_BeforeGet.Register(RecordOwnedUnits);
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

    /// <summary>Loads the pictures of the rewards in advance.</summary>
    public static Task PreLoad(List<Spoil> drops) => Task.WhenAll(
        [AddressableTools.LoadAssetAsync<SceneObject>(WallTemplate), .. drops.Select(static drop => new SpoilData(drop.spoilType, drop.spoilID, drop.quantity).LoadData())]);

    public async Task PreLoadSBData()
    {
        if (HasUnitsToPresent) await AddressableTools.LoadAssetAsync<SceneObject>(UnitTemplate);
        await Task.WhenAll(spoilSBList.Select(static unit => unit.Load()));
    }

    public void ShowSpoilUI(Action? closed)
    {
        closeCallBackFunction = closed;
        newUnits.Clear();
        if (spoilDataList.Count == 0 && !HasUnitsToPresent)
        {
            closed?.Invoke();
            return;
        }
        Show(false);
        this.StartRoutine(Reveal());
    }

    /// <summary>Returns true if the player did not own the unit before the latest rewards.</summary>
    public bool CheckIsFirstGet(int sbPresetID) => !lastSBGetList.Contains(sbPresetID);

    IEnumerator Reveal()
    {
        // Load the new units while the player looks at the other rewards.
        PreLoadSBData().Forget();
        try
        {
            if (spoilDataList.Count > 0) yield return Open<SpoilWall>(WallTemplate, wall =>
            {
                spoilScreenBtn.Clicked = wall.Tap;
                return wall.Reveal(spoilDataList, getType);
            });
            if (HasUnitsToPresent) yield return Open<NewUnitUI>(UnitTemplate, RevealUnits);
        }
        finally
        {
            // Run the callback even if the presentation is interrupted, because the caller waits for it. If the game restarts, this object is destroyed and
            // nothing waits any more.
            if (!IsDestroyed) CloseAndCallBack();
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
            if (isNew) newUnits.Add(id);
        }
    }

    /// <summary>Creates a part of the presentation from a template, and destroys it when it has ended.</summary>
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
        // Clear the field before the callback runs, so that this screen does not keep or repeat the callback of a closed scene.
        (var callback, closeCallBackFunction) = (closeCallBackFunction, null);
        // If there is exactly one new unit, play the story of the first meeting now. The stories of several new units are played after later victories.
        if (newUnits is [var companion] && TutorialAccessControl.HasPassSpa()) FirstMeeting.Play(companion, () => callback?.Invoke());
        else callback?.Invoke();
    }

    void SetUnits(IEnumerable<int> presets, bool fromWorkshop)
    {
        isWorkShop = fromWorkshop;
        spoilSBList = [.. SabrelPreset.Instance.FindAll(presets).Select(static row => new GetSabrelData(row))];
    }

    void RecordOwnedUnits()
    {
        lastSBGetList.Clear();
        lastSBGetList.UnionWith(User.SabrelNetwork.SabrelDict.Values.Select(static unit => unit.PresetID));
    }
}
