using Kelto.MainScene;

namespace Kelto;

/// <summary>
/// Confirmation dialog for dismantling. It shows the selected cards and what the player will receive. A tap on a card removes it from the selection.
/// </summary>
public sealed class DismantlingCheckUI : UIView<UIControl>, ISystemPanel
{
    /// <summary>Layouts of the dialog: <c>checkMutiGO</c> for several units or accessories, <c>checkSingleGO</c> for a single accessory.</summary>
    [Authored] public SceneObject checkMutiGO = null!, checkSingleGO = null!;
    [Authored] public Text coinText = null!, oreText = null!;
    [Authored] public PublicButton confirmButton = null!;
    [Authored] public Button m_closeButton = null!, m_enterBtn_Single = null!, m_cancelBtn_Single = null!;
    [Authored] public SceneObject characterSlotContent = null!, accessorySlotContent = null!;

    /// <summary>Template of the remove icon on each card.</summary>
    [Authored] public SceneObject removeMark = null!;

    /// <summary>Template of the icons for coins and ore in the layout for a single accessory.</summary>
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

    /// <summary>Asks the player to confirm that these units are dismantled.</summary>
    /// <param name="removeAction">Called with the ID of a unit that the player removes from the selection.</param>
    public void OpenCheckBox_Character(List<long> sbIDs, Action<long> removeAction, Action confirmAction, AccessoryListUI.AccessoryResource resource)
        => Open<Sabrel, CharacterSlot>(characterSlotContent, sbIDs.Select(id => User.SabrelNetwork.SabrelDict[id]), removeAction, confirmAction, resource);

    /// <summary>Asks the player to confirm that these accessories are dismantled.</summary>
    /// <param name="removeAction">Called with the ID of an accessory that the player removes from the selection.</param>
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
                UpdateConfirmButton(content);
                remove(record.ID);
            }, null);
        }
        SetResourcesText(resource);
        UpdateConfirmButton(content);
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

    void UpdateConfirmButton(SceneObject content)
        => confirmButton.SetBtnState(content.Transform.Children.Count > 0 ? PublicButton.ButtonState.Highlight : PublicButton.ButtonState.Disable);

    void AddIcon(Currency currency, int quantity)
    {
        if (quantity < 1 || CurrencyPreset.Instance.Find((int)currency) is not { } row) return;
        var pictures = GameManager.GetInstance()!.UISystem;
        curResourcesSlots.Add().SetInfo(pictures.GetItemSlotRarityBGSprite(row.rarity), pictures.GetCurrencySprite(currency), $"{quantity}", null);
    }
}
