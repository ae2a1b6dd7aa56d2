namespace Kelto;

/// <summary>
/// Base class for the lists of the player's units, accessories and items. Each has a card. The screen that opens a list decides what a tap does, and can number
/// the cards. The list keeps its order and filters until its scene is unloaded.
/// </summary>
public abstract class StorageUIBase<Model, Slot, Control> : UIView<Control>
    where Model : ModelBase where Slot : StorageSlotBase<Model> where Control : UIControl
{
    const float SlideDistance = 12, SlideSeconds = 0.12f;
    const int FewCards = 6;

    [Authored] public StorageFrame frame = null!;
    [Authored] public ScrollView m_scrollRect = null!;

    /// <summary>Scale of the cards; 1 is the original size.</summary>
    [Authored] public float cardSize = 1;

    /// <summary>Area below the cards. It is only visible if the list has few cards.</summary>
    [Authored] public NotOwnedPreview? notOwnedPreview;

    protected readonly ListRules rules = new();

    /// <summary>Action for a tap on a card in lock mode. It replaces the normal action; null if the mode is off.</summary>
    protected Action<long, Dictionary<long, Slot>>? lockSelectAction;

    Action<long, Dictionary<long, Slot>>? selectAction, longPressAction;
    SceneObject slotPrefab = null!;
    int benchIndex;
    long chosenID;

    /// <summary>All cards by the ID of their unit, accessory or item, in the order on the screen. Cards that the filter hides are included.</summary>
    public Dictionary<long, Slot> slotDict { get; private set; } = [];

    /// <summary>Records that the player owns. Responses from the server change this dictionary directly.</summary>
    protected abstract Dictionary<long, Model> storageDict { get; }

    /// <summary>Sorts the cards. Equal cards are sorted by the ID of their unit, accessory or item.</summary>
    protected abstract IComparer<Slot> Comparer { get; }

    /// <summary>True if the frame keeps space beside the cards for details.</summary>
    protected virtual bool HasSide => true;

    /// <param name="setRootUI">Object that contains all lists of the screen.</param>
    public Task InitializeAsync(SceneObject setRootUI, Control setUIControl)
    {
        Initialize(setRootUI, setUIControl);
        setUIControl.ShowUIObserver.Register(() => Show(false));
        setUIControl.HideUIObserver.Register(() => Hide(false));
        slotPrefab = GameManager.GetInstance()!.UISystem.GetSlotPrefab(typeof(Slot).Name)!;
        benchIndex = BenchManager.AddBench(Object);
        SetInitOption();
        return UpdateUI();
    }

    public override void Show(bool FadeIn, float duration = alphaSpeed)
    {
        Tools.UpdateFatigue();
        // Do not wait for the pictures of the cards, so that the list opens at once.
        UpdateUI().Forget();
        BenchManager.OpenBench(benchIndex);
        SetUpFrame();
        frame.BindRules(rules, () =>
        {
            UpdateUI().Forget();
            ResetScrollRectPosition();
        });
        if (!activeInHierarchy) SlideIn();
        base.Show(FadeIn, duration);
        ResetScrollRectPosition();
        HideCardsOutOfView();
    }

    /// <param name="select">Called for a tap on a card; null for the list's own action, <see cref="DoSelect"/>.</param>
    public void SetSelect(Action<long, Dictionary<long, Slot>>? select, Action<long, Dictionary<long, Slot>>? longPress)
        => (selectAction, longPressAction) = (select, longPress);

    /// <summary>Selects the cards of these IDs and numbers them by their positions in the array, from 1. An ID of 0 is an empty slot.</summary>
    public void SetSelectedSBIDsIndex(bool isShown, long[] ids)
    {
        if (isShown) NumberCards(ids.Index().Select(static entry => (entry.Item, entry.Index + 1)));
    }

    /// <summary>Selects the cards of the units in the spa and shows their seat numbers, which are the keys of <paramref name="seats"/>.</summary>
    public void SetSelectedSpa(bool isShown, Dictionary<int, long>? seats)
    {
        if (isShown) NumberCards((seats ?? []).Select(static seat => (seat.Value, seat.Key)));
    }

    public void SetCheckButtom(bool isShown, Action? ok, Action<Dictionary<long, Slot>>? cancel, string? caption = null)
    {
        frame.bottomGroup.ActiveSelf = isShown;
        (frame.OKButton.Clicked, frame.OKButton.Interactable) = (ok, true);
        frame.CancelButton.Clicked = () => cancel?.Invoke(slotDict);
        frame.okText.Value = caption ?? Tools.GetSystemText(SystemText.YES);
    }

    public void ResetScrollRectPosition() => m_scrollRect.Position = Vector2.One;

    public Task UpdateFatigue()
    {
        Tools.UpdateFatigue();
        return Task.WhenAll(slotDict.Values.Where(static slot => slot.Object.ActiveSelf).Select(static slot => slot.UpdateAllFatigue()));
    }

    /// <summary>Adds the sort orders and filters of this list. Called once.</summary>
    protected abstract void SetInitOption();

    /// <summary>Sets up the frame for this list. Several lists share the frame.</summary>
    protected abstract void SetExclusiveUI();

    /// <summary>Action for a tap on a card if the screen that opened the list has not set another one.</summary>
    protected abstract void DoSelect(long id);

    protected abstract bool IsWanted(Slot slot);

    /// <summary>Called when the selection may have changed.</summary>
    protected virtual void OnSelectionChanged()
    {
    }

    /// <summary>Updates, sorts and filters the cards. The task ends when all pictures are loaded.</summary>
    protected async Task UpdateUI()
    {
        RemoveOutdatedCards();
        List<Task> refreshes = [.. storageDict.Values.Select(record => slotDict.TryGetValue(record.ID, out var slot) ? Refresh(slot) : CreateSlot(record))];
        Sort();
        Filter();
        OnRefreshed();
        await Task.WhenAll(refreshes);
    }

    /// <summary>Updates a card with the current data of its unit, accessory or item.</summary>
    protected virtual Task Refresh(Slot slot) => slot.UpdateAllState();

    /// <summary>Called after the cards were updated.</summary>
    protected virtual void OnRefreshed()
    {
    }

    /// <summary>Removes the cards of units, accessories or items that the player no longer owns.</summary>
    protected void RemoveOutdatedCards()
    {
        foreach (var id in slotDict.Keys.Where(id => !storageDict.ContainsKey(id)).ToList()) DestroySlot(id);
    }

    protected void DestroySlot(long id)
    {
        storageDict.Remove(id);
        if (slotDict.Remove(id, out var slot)) slot.Object.Destroy();
    }

    /// <summary>Highlights the card whose details are open; 0 for none. The hint beside the cards is only visible without an open card.</summary>
    protected void HighlightCard(long id)
    {
        if (slotDict.TryGetValue(chosenID, out var last))
        {
            last.SetTouched(false);
            // The player may have changed the unit, accessory or item while its details were open.
            Refresh(last).Forget();
        }
        slotDict.GetValueOrDefault(id)?.SetTouched(true);
        chosenID = id;
        if (Object.ActiveInHierarchy) frame.detailsHint.ActiveSelf = HasSide && id == 0;
    }

    /// <summary>
    /// Shows the area for things that the player does not own yet. It stays hidden if the list has no cards or more than <see cref="FewCards"/>.
    /// </summary>
    /// <param name="missing">Pictures of things that the player does not own.</param>
    protected void ShowNotOwned(bool isWanted, string text, IEnumerable<Task<Sprite?>> missing)
    {
        var isShown = isWanted && slotDict.Count > 0 && slotDict.Count <= FewCards;
        if (isShown) notOwnedPreview!.Show(text, missing);
        notOwnedPreview!.SetShown((RectTransform)m_scrollRect.Transform, isShown);
    }

    protected void SetUpFrame()
    {
        SetExclusiveUI();
        frame.sortBtn.Object.ActiveSelf = frame.filterBtn.Object.ActiveSelf = slotDict.Count > 0;
        frame.FitPaper(HasSide);
        UpdateEmptyMessage();
    }

    protected void Filter()
    {
        foreach (var slot in slotDict.Values) slot.Object.ActiveSelf = IsWanted(slot);
        if (!Object.ActiveInHierarchy) return;
        UpdateEmptyMessage();
        HideCardsOutOfView();
    }

    protected override void OnLateUpdate()
    {
        if (slotDict.Count < storageDict.Count) AddNewCards();
        HideCardsOutOfView();
    }

    /// <summary>
    /// Adds cards for units, accessories or items that the player has received while the list is open, for example by mail. The frame stays unchanged while the
    /// player selects cards, to keep the selection.
    /// </summary>
    void AddNewCards()
    {
        UpdateUI().Forget();
        if (!frame.bottomGroup.ActiveSelf) SetUpFrame();
    }

    void UpdateEmptyMessage()
    {
        var shown = slotDict.Values.Count(static slot => slot.Object.ActiveSelf);
        frame.nothingFound.ActiveSelf = slotDict.Count > 0 && shown == 0;
        m_scrollRect.Content.Object.Get<EmptyCardFrames>()!.SetCards(shown, cardSize);
    }

    void SlideIn()
    {
        var (cards, group) = ((RectTransform)m_scrollRect.Transform, m_scrollRect.Object.GetOrAdd<Group>());
        Tweens.Complete(cards);
        var position = cards.AnchoredPosition;
        (cards.AnchoredPosition, group.Alpha) = (position - new Vector2(0, SlideDistance), 0);
        cards.SlideTo(position, SlideSeconds).With(Ease.OutCubic);
        group.FadeTo(1, SlideSeconds);
    }

    void Sort()
    {
        slotDict = slotDict.Values.Order(Comparer).ToDictionary(static slot => slot.ID);
        foreach (var (index, slot) in slotDict.Values.Index()) slot.Transform.SiblingIndex = index;
    }

    Task CreateSlot(Model record)
    {
        var slot = slotPrefab.Copy(m_scrollRect.Content.Object).Get<Slot>()!;
        slot.face.ActiveSelf = false;
        slot.Transform.LocalScale = new Vector3(cardSize);
        slotDict.Add(record.ID, slot);
        slot.SetOnClickEvent(() => Select(record.ID), () => longPressAction?.Invoke(record.ID, slotDict));
        return slot.Init(record);
    }

    void Select(long id)
    {
        if (!storageDict.ContainsKey(id)) DestroySlot(id);
        else if ((lockSelectAction ?? selectAction) is { } action) action(id, slotDict);
        else DoSelect(id);
    }

    void NumberCards(IEnumerable<(long ID, int Number)> picks)
    {
        foreach (var slot in slotDict.Values) slot.IsSelected = false;
        foreach (var (id, number) in picks)
        {
            if (!slotDict.TryGetValue(id, out var slot)) continue;
            slot.IsSelected = true;
            slot.SetSelectedIndex(number);
        }
        OnSelectionChanged();
    }

    /// <summary>Deactivates the cards outside of the visible area, because a list can have hundreds of cards.</summary>
    void HideCardsOutOfView()
    {
        var content = m_scrollRect.Content;
        var (top, height) = (content.AnchoredPosition.Y, ((RectTransform)content.Parent!).Height);
        foreach (var slot in slotDict.Values)
        {
            var below = -slot.Rect.AnchoredPosition.Y - top;
            var reach = slot.Rect.Height;
            slot.face.ActiveSelf = below > -reach && below < height + reach;
        }
    }
}
