using Kelto.MainScene;

namespace Kelto;

/// <summary>Shows once more what is about to be taken apart, and what that gives. A tap takes a card off again.</summary>
public sealed class DismantlingCheckUI : UIView<UIControl>, ISystemPanel
{
    /// <summary>For several, and for a single one of which only the yield is shown.</summary>
    [Authored] public SceneObject checkMutiGO = null!, checkSingleGO = null!;
    [Authored] public Text coinText = null!, oreText = null!;
    [Authored] public PublicButton confirmButton = null!;
    [Authored] public Button m_closeButton = null!, m_enterBtn_Single = null!, m_cancelBtn_Single = null!;
    [Authored] public SceneObject characterSlotContent = null!, accessorySlotContent = null!;

    /// <summary>Laid on every card.</summary>
    [Authored] public SceneObject removeMark = null!;

    /// <summary>Stands where the yield of a single one goes.</summary>
    [Authored] public IconUI resourcesSlotPrefab = null!;

    Rows<IconUI> curResourcesSlots = null!;
    Action? confirmBtnAction;

    void ISystemPanel.Initialize() => Initialize(null, null);

    public override void Initialize(SceneObject? setRootUI, UIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        curResourcesSlots = new Rows<IconUI>(resourcesSlotPrefab);
        confirmButton.SetBtnListener(Confirm);
        m_enterBtn_Single.Clicked = Confirm;
        m_closeButton.Clicked = m_cancelBtn_Single.Clicked = () => Hide(true);
        Hide(false);
    }

    /// <param name="removeAction">Told each that is taken off again.</param>
    public void OpenCheckBox_Character(List<long> sbIDs, Action<long> removeAction, Action confirmAction, AccessoryListUI.AccessoryResource resource)
        => Open<Sabrel, CharacterSlot>(characterSlotContent, sbIDs.Select(id => User.SabrelNetwork.SabrelDict[id]), removeAction, confirmAction, resource);

    /// <inheritdoc cref="OpenCheckBox_Character"/>
    public void OpenCheckBox_Accessory(List<long> accessoryIDs, Action<long> removeAction, Action confirmAction, AccessoryListUI.AccessoryResource resource)
        => Open<Accessory, AccessorySlot>(accessorySlotContent, accessoryIDs.Select(id => User.AccessoryNetwork.AccessoryDict[id]), removeAction, confirmAction, resource);

    public void OpenCheckBox_Accessory(DismantlingPreset preset, Action confirmAction)
    {
        curResourcesSlots.Clear();
        AddIcon(Currency.Ore, preset.ore);
        AddIcon(Currency.Coin, preset.coin);
        Open(checkSingleGO, confirmAction);
    }

    public void SetResourcesText(AccessoryListUI.AccessoryResource resource)
        => (coinText.Value, oreText.Value) = ($"{resource.coin}", $"{resource.ore}");

    void Open<Record, Slot>(SceneObject content, IEnumerable<Record> records, Action<long> remove, Action confirm, AccessoryListUI.AccessoryResource resource)
        where Record : ModelBase where Slot : StorageSlotBase<Record>
    {
        characterSlotContent.ActiveSelf = content == characterSlotContent;
        accessorySlotContent.ActiveSelf = content == accessorySlotContent;
        foreach (var old in content.Transform.Children.ToList()) old.Object.DestroyNow();
        var template = GameManager.GetInstance()!.UISystem.GetSlotPrefab(typeof(Slot).Name)!;
        foreach (var record in records)
        {
            var card = template.Copy(content).Get<Slot>()!;
            card.Init(record).Forget();
            removeMark.Copy(card.face).ActiveSelf = true;
            card.SetOnClickEvent(() =>
            {
                card.Object.DestroyNow();
                ShowWhetherAny(content);
                remove(record.ID);
            }, null);
        }
        SetResourcesText(resource);
        ShowWhetherAny(content);
        Open(checkMutiGO, confirm);
    }

    void Open(SceneObject layout, Action confirm)
    {
        (checkMutiGO.ActiveSelf, checkSingleGO.ActiveSelf) = (layout == checkMutiGO, layout == checkSingleGO);
        confirmBtnAction = confirm;
        Show(true);
    }

    void Confirm()
    {
        Hide(true);
        confirmBtnAction?.Invoke();
    }

    void ShowWhetherAny(SceneObject content)
        => confirmButton.SetBtnState(content.Transform.Children.Count > 0 ? PublicButton.ButtonState.Highlight : PublicButton.ButtonState.Disable);

    void AddIcon(Currency currency, int quantity)
    {
        if (quantity < 1 || CurrencyPreset.Instance.Find((int)currency) is not { } row) return;
        var pictures = GameManager.GetInstance()!.UISystem;
        curResourcesSlots.Add().SetInfo(pictures.GetItemSlotRarityBGSprite(row.rarity), pictures.GetCurrencySprite(currency), $"{quantity}", null);
    }
}
