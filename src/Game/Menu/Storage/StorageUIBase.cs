namespace Kelto;

/// <summary>
/// A list of all records of a kind, a card each. Whoever opens it says what a tap does, and may number cards. Orders and filters stay
/// until the place is left. The view stands on the object that has the cards.
/// </summary>
public abstract class StorageUIBase<Model, Slot, Control> : UIView<Control>
    where Model : ModelBase where Slot : StorageSlotBase<Model> where Control : UIControl
{
    const float RiseWay = 12, RiseSeconds = 0.12f;
    const int FewCards = 6;

    [Authored] public StorageFrame frame = null!;
    [Authored] public ScrollView m_scrollRect = null!;

    /// <summary>How large cards are drawn.</summary>
    [Authored] public float cardSize = 1;

    /// <summary>Below the cards, as long as they fill no more than a row.</summary>
    [Authored] public MoreToFind? more;

    protected readonly ListRules rules = new();

    /// <summary>Takes precedence over what whoever opened the list wants of a tap.</summary>
    protected Action<long, Dictionary<long, Slot>>? lockSelectAction;

    Action<long, Dictionary<long, Slot>>? selectAction, longPressAction;
    SceneObject slotPrefab = null!;
    int benchIndex;
    long chosenID;

    /// <summary>The cards by the keys of their records, in the order in which they lie there, also those that are filtered out.</summary>
    public Dictionary<long, Slot> slotDict { get; private set; } = [];

    /// <summary>What the player owns, as the server's replies change it.</summary>
    protected abstract Dictionary<long, Model> storageDict { get; }

    /// <summary>Cards that are equal in all that counts are in the order of their records.</summary>
    protected abstract IComparer<Slot> Comparer { get; }

    /// <summary>Whether something is told beside the cards of the one that was touched.</summary>
    protected virtual bool HasSide => true;

    /// <param name="setRootUI">What the list is shown in, with all others of its place.</param>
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
        // Nobody waits for pictures that are still on their way.
        UpdateUI().Forget();
        BenchManager.OpenBench(benchIndex);
        SetUpFrame();
        frame.OfferRules(rules, () =>
        {
            UpdateUI().Forget();
            ResetScrollRectPosition();
        });
        if (!activeInHierarchy) Rise();
        base.Show(FadeIn, duration);
        ResetScrollRectPosition();
        SwitchFaces();
    }

    /// <param name="select">What a tap on a card does; null for what it does by itself.</param>
    public void SetSelect(Action<long, Dictionary<long, Slot>>? select, Action<long, Dictionary<long, Slot>>? longPress)
        => (selectAction, longPressAction) = (select, longPress);

    /// <summary>Numbers cards by their places in the list, in which 0 is an empty place.</summary>
    public void SetSelectedSBIDsIndex(bool isShown, long[] ids)
    {
        if (isShown) Number(ids.Index().Select(static place => (place.Item, place.Index + 1)));
    }

    /// <summary>Numbers cards by the seats of the spa.</summary>
    public void SetSelectedSpa(bool isShown, Dictionary<int, long>? seats)
    {
        if (isShown) Number((seats ?? []).Select(static seat => (seat.Value, seat.Key)));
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

    /// <summary>Says once how the list can be ordered and filtered.</summary>
    protected abstract void SetInitOption();

    /// <summary>Sets up what the lists of the place share.</summary>
    protected abstract void SetExclusiveUI();

    /// <summary>What a tap on a card does if nobody wants anything else.</summary>
    protected abstract void DoSelect(long id);

    protected abstract bool IsWanted(Slot slot);

    /// <summary>Other cards may be picked now.</summary>
    protected virtual void ShowPicks()
    {
    }

    /// <summary>Brings the cards up to date with what the player owns. It ends when their pictures are there, too.</summary>
    protected async Task UpdateUI()
    {
        DropGone();
        List<Task> refreshes = [.. storageDict.Values.Select(record => slotDict.TryGetValue(record.ID, out var slot) ? Refresh(slot) : CreateSlot(record))];
        Sort();
        Filter();
        OnRefreshed();
        await Task.WhenAll(refreshes);
    }

    /// <summary>Shows on a card what the server has said last.</summary>
    protected virtual Task Refresh(Slot slot) => slot.UpdateAllState();

    /// <summary>All cards show what the server has said last.</summary>
    protected virtual void OnRefreshed()
    {
    }

    /// <summary>What the player owns can become less while the list is open.</summary>
    protected void DropGone()
    {
        foreach (var id in slotDict.Keys.Where(id => !storageDict.ContainsKey(id)).ToList()) DestroySlot(id);
    }

    protected void DestroySlot(long id)
    {
        storageDict.Remove(id);
        if (slotDict.Remove(id, out var slot)) slot.Object.Destroy();
    }

    /// <summary>Marks the card of which something is told; 0 for none. That lies where otherwise the player is asked to tap one.</summary>
    protected void Mark(long id)
    {
        if (slotDict.TryGetValue(chosenID, out var last))
        {
            last.SetTouched(false);
            // It may have been changed where it was told of.
            Refresh(last).Forget();
        }
        slotDict.GetValueOrDefault(id)?.SetTouched(true);
        chosenID = id;
        if (Object.ActiveInHierarchy) frame.side.ActiveSelf = HasSide && id == 0;
    }

    /// <summary>Lets the cards end where it is told what else there is, unless they need the room.</summary>
    /// <param name="missing">What it looks like.</param>
    protected void TellOfMore(bool isWanted, string text, IEnumerable<Task<Sprite?>> missing)
    {
        var isShown = isWanted && slotDict.Count > 0 && slotDict.Count <= FewCards;
        if (isShown) more!.Show(text, missing);
        more!.StandBelow((RectTransform)m_scrollRect.Transform, isShown);
    }

    protected void SetUpFrame()
    {
        SetExclusiveUI();
        frame.sortBtn.Object.ActiveSelf = frame.filterBtn.Object.ActiveSelf = slotDict.Count > 0;
        frame.Arrange(HasSide);
        ShowWhetherAny();
    }

    protected void Filter()
    {
        foreach (var slot in slotDict.Values) slot.Object.ActiveSelf = IsWanted(slot);
        if (!Object.ActiveInHierarchy) return;
        ShowWhetherAny();
        SwitchFaces();
    }

    protected override void OnLateUpdate()
    {
        if (slotDict.Count < storageDict.Count) TakeUpNew();
        SwitchFaces();
    }

    /// <summary>Letters can bring some while the list is open. Whoever picks from it goes on with that.</summary>
    void TakeUpNew()
    {
        UpdateUI().Forget();
        if (!frame.bottomGroup.ActiveSelf) SetUpFrame();
    }

    void ShowWhetherAny()
    {
        var shown = slotDict.Values.Count(static slot => slot.Object.ActiveSelf);
        frame.nothingFound.ActiveSelf = slotDict.Count > 0 && shown == 0;
        m_scrollRect.Content.Object.Get<FreePlaces>()!.Follow(shown, cardSize);
    }

    void Rise()
    {
        var (cards, group) = ((RectTransform)m_scrollRect.Transform, m_scrollRect.Object.GetOrAdd<Group>());
        Tweens.Complete(cards);
        var place = cards.AnchoredPosition;
        (cards.AnchoredPosition, group.Alpha) = (place - new Vector2(0, RiseWay), 0);
        cards.SlideTo(place, RiseSeconds).With(Ease.OutCubic);
        group.FadeTo(1, RiseSeconds);
    }

    void Sort()
    {
        slotDict = slotDict.Values.Order(Comparer).ToDictionary(static slot => slot.ID);
        foreach (var (place, slot) in slotDict.Values.Index()) slot.Transform.SiblingIndex = place;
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

    void Number(IEnumerable<(long ID, int Number)> picks)
    {
        foreach (var slot in slotDict.Values) slot.IsSelected = false;
        foreach (var (id, number) in picks)
        {
            if (!slotDict.TryGetValue(id, out var slot)) continue;
            slot.IsSelected = true;
            slot.SetSelectedIndex(number);
        }
        ShowPicks();
    }

    /// <summary>There may be hundreds of cards: those that cannot be seen cost nothing.</summary>
    void SwitchFaces()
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
