namespace Kelto;

/// <summary>
/// A list of units or accessories that the player can lock, so that they are not dismantled by mistake. The locks are sent to the server when the player ends
/// the lock mode.
/// </summary>
public abstract class LockableListUI<Model, Slot, Control> : StorageUIBase<Model, Slot, Control>
    where Model : ModelBase where Slot : StorageSlotBase<Model> where Control : UIControl
{
    /// <summary>Lock states that the player has changed but not saved yet, by the ID of the unit or accessory. True means locked.</summary>
    readonly Dictionary<long, bool> ChangLockStateIDs = [];
    UnsavedChanges changes = null!;
    bool isResponseLost;

    protected bool isDoingLock { get; private set; }

    List<long> ChangedIDs => [.. ChangLockStateIDs.Keys.Where(id => storageDict.TryGetValue(id, out var record) && IsLocked(record) != ChangLockStateIDs[id])];

    public override void Initialize(SceneObject? setRootUI, Control? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        changes = UnsavedChanges.Register(this, () => ChangedIDs.Count > 0, SaveLocks);
    }

    public override void Hide(bool FadeOut, float duration = alphaSpeed, Action? completeAction = null)
    {
        if (isDoingLock) LockBtnAction();
        base.Hide(FadeOut, duration, completeAction);
    }

    /// <summary>Starts or ends the lock mode, in which a tap on a card locks or unlocks it.</summary>
    public void LockBtnAction()
    {
        RemoveOutdatedCards();
        SetLockMode(!isDoingLock);
        if (!isDoingLock && ChangedIDs.Count > 0) LoadUI.Cover(changes.Save).Forget();
    }

    protected abstract bool IsLocked(Model record);

    /// <summary>Sends a request that changes the lock state of the units or accessories with these IDs.</summary>
    protected abstract Task<bool> SendLocks(List<long> changed);

    protected virtual void ShowLock(Slot slot, bool isLocked) => slot.SetLock(isLocked);

    protected override void SetExclusiveUI() => frame.LockBtn.Clicked = LockBtnAction;

    /// <summary>Shows the unsaved lock states again, because the update of the cards has replaced them with the saved ones.</summary>
    protected override void OnRefreshed() => ChangedIDs.ForEach(ShowLock);

    protected virtual void SetLockMode(bool isOn)
    {
        isDoingLock = isOn;
        foreach (var slot in slotDict.Values) slot.SetLockMask(isOn);
        lockSelectAction = isOn ? SelectChangeLock : null;
        frame.ShowMode(frame.LockBtn, isOn);
    }

    /// <summary>Ends the lock mode and discards its changes.</summary>
    protected void DiscardLocks()
    {
        var changed = ChangedIDs;
        ChangLockStateIDs.Clear();
        changed.ForEach(ShowLock);
        if (isDoingLock) SetLockMode(false);
    }

    async Task<bool> SaveLocks()
    {
        // The response to the last request was lost, but the server may have changed the locks. Refresh the data first: the same request would otherwise undo
        // the changes.
        if (isResponseLost && !await User.QuestNetwork.RefreshQuestList()) return false;
        var sent = ChangedIDs;
        isResponseLost = sent.Count > 0 && !await SendLocks(sent);
        if (IsDestroyed || isResponseLost) return !isResponseLost;
        foreach (var id in ChangLockStateIDs.Keys.Except(ChangedIDs).ToList()) ChangLockStateIDs.Remove(id);
        sent.ForEach(ShowLock);
        return true;
    }

    void SelectChangeLock(long id, Dictionary<long, Slot> slots)
    {
        ChangLockStateIDs[id] = !IsShownLocked(id);
        ShowLock(id);
    }

    bool IsShownLocked(long id) => ChangLockStateIDs.TryGetValue(id, out var isLocked) ? isLocked : IsLocked(storageDict[id]);

    void ShowLock(long id)
    {
        if (slotDict.TryGetValue(id, out var slot) && storageDict.ContainsKey(id)) ShowLock(slot, IsShownLocked(id));
    }
}
