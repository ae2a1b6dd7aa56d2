/*
 * Asks for confirmation and then carries out the strengthening. SetupUI stores the target,
 * materials and callback, ConfirmStrengthen checks levels and rarity, and DoStrengthen sends the
 * request and passes the old values to the callback. SetupUI must run before each new selection is
 * confirmed, because the later steps work only on what it stored.
 */
namespace Kelto.MainScene;

/// <summary>Confirmation dialog that lists the accessories to be consumed. It asks a second time if one of them is rare or already strengthened.</summary>
public sealed class AccessoryStrengthenCheckUI : UIView<AccessoryStrengthenUIControl>
{
    const int MinRareRarity = 4;

    [Authored] public Text title = null!;
    [Authored] public ScrollView scrollRect = null!;
    [Authored] public PublicButton checkBtn = null!, cancelBtn = null!;

    /// <summary>Template for the cards of the consumed accessories.</summary>
    [Authored] public AccessorySlot slot = null!;

    readonly List<long> materialList = [];
    Func<Accessory, Task>? strengthenAction;
    long strengthenID = -1;

    Rows<AccessorySlot> slotList => field ??= new(slot);

    static AccessoryNetwork Accessories => User.AccessoryNetwork;

    public override void Initialize(SceneObject? setRootUI, AccessoryStrengthenUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        checkBtn.SetBtnListener(ConfirmStrengthen);
        cancelBtn.SetBtnListener(() => Hide(false));
        Hide(false);
    }

    /// <param name="completedAction">Runs after strengthening, with the accessory's previous level and experience.</param>
    public void SetupUI(long targetID, List<long> list, Func<Accessory, Task> completedAction)
    {
        (strengthenID, strengthenAction) = (targetID, completedAction);
        materialList.Clear();
        // The IDs are copied, so later changes to the caller's list do not alter what is being
        // confirmed. IDs that the player no longer owns are dropped, since the lookups below need
        // an existing entry.
        materialList.AddRange(list.Where(Accessories.AccessoryDict.ContainsKey));
        title.Value = string.Format(Tools.GetSystemText(SystemText.SkillStrengthenCheck), GetRow(targetID).name);
        slotList.Clear();
        foreach (var id in materialList) slotList.Add().Init(Accessories.AccessoryDict[id]).Forget();
        scrollRect.Position = Vector2.One;
    }

    public void ConfirmStrengthen()
    {
        // Nothing happens if the target is no longer owned or has not been set.
        if (!Accessories.AccessoryDict.TryGetValue(strengthenID, out var target)) return;
        // The maximum level is checked first, so the player is not asked about materials that
        // could not be used. After that, a material with rarity 4 at level 0 or rarity 1 at level
        // 1 triggers the second question, while rarity 3 at level 0 does not.
        if (target.Level >= ConstData.ACCESSORY_MAX_LEVEL) Dialogs.OpenDialogMini(Tools.GetSystemText(SystemText.AccessoryIsLevelMax));
        else if (materialList.Exists(static id => GetRow(id).rarity >= MinRareRarity || Accessories.AccessoryDict[id].Level > 0))
            Dialogs.OpenDialog2Button(Tools.GetSystemText(SystemText.Confirm), Tools.GetSystemText(SystemText.AccessoryStrengthenRarityHint), () => DoStrengthen(target).Forget());
        else DoStrengthen(target).Forget();
    }

    static AccessoryPreset GetRow(long id) => AccessoryPreset.Instance.DictID[Accessories.AccessoryDict[id].PresetID];

    /// <summary>Sends the request. If it fails, the player's selection stays unchanged.</summary>
    async Task DoStrengthen(Accessory target)
    {
        // Taken before the request, so that the callback gets the old values even if the request
        // updates the target.
        var before = new Accessory { Level = target.Level, Exp = target.Exp };
        Hide(false);
        // A null result counts as failure and skips the callback. The view may also be destroyed
        // during the wait, hence the second check.
        if (await LoadUI.Cover(() => Accessories.AccessoryStrengthen(strengthenID, materialList)) is not null && !IsDestroyed)
            await strengthenAction!(before);
    }
}
