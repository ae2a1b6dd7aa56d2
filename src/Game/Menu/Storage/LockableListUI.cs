namespace Kelto;

/// <summary>A list in which the player can lock what she wants to keep. The server hears of it when she has done with it.</summary>
public abstract class LockableListUI<Model, Slot, Control> : StorageUIBase<Model, Slot, Control>
    where Model : ModelBase where Slot : StorageSlotBase<Model> where Control : UIControl
{
    readonly List<long> ChangLockStateIDs = [];

    protected bool isDoingLock { get; private set; }

    public override void Hide(bool FadeOut, float duration = alphaSpeed, Action? completeAction = null)
    {
        if (isDoingLock) LockBtnAction();
        base.Hide(FadeOut, duration, completeAction);
    }

    /// <summary>Lets taps lock cards and open them again, or ends that.</summary>
    public void LockBtnAction()
    {
        DropGone();
        ChangLockStateIDs.RemoveAll(id => !storageDict.ContainsKey(id));
        SetLockMode(!isDoingLock);
        if (isDoingLock || ChangLockStateIDs.Count == 0) return;
        List<long> changed = [.. ChangLockStateIDs];
        ChangLockStateIDs.Clear();
        Send().Forget();

        // Where the server refuses, the cards go back to what holds.
        async Task Send()
        {
            await LoadUI.Cover(() => SendLocks(changed));
            if (!IsDestroyed) changed.ForEach(ShowLock);
        }
    }

    protected abstract bool IsLocked(Model record);

    /// <summary>Turns the locks of these round.</summary>
    protected abstract Task<bool> SendLocks(List<long> changed);

    protected virtual void ShowLock(Slot slot, bool isLocked) => slot.SetLock(isLocked);

    protected override void SetExclusiveUI() => frame.LockBtn.Clicked = LockBtnAction;

    /// <summary>What the player has changed since then holds for her.</summary>
    protected override void OnRefreshed()
    {
        ChangLockStateIDs.RemoveAll(id => !storageDict.ContainsKey(id));
        ChangLockStateIDs.ForEach(ShowLock);
    }

    protected virtual void SetLockMode(bool isOn)
    {
        isDoingLock = isOn;
        foreach (var slot in slotDict.Values) slot.SetLockMask(isOn);
        lockSelectAction = isOn ? SelectChangeLock : null;
        frame.ShowMode(frame.LockBtn, isOn);
        // Nobody hides the list on the way to another place.
        GameManager.GetInstance()!.PlaceLeft -= LockBtnAction;
        if (isOn) GameManager.GetInstance()!.PlaceLeft += LockBtnAction;
    }

    /// <summary>Ends it as if nothing had been tapped.</summary>
    protected void ForgetLocks()
    {
        List<long> changed = [.. ChangLockStateIDs];
        ChangLockStateIDs.Clear();
        changed.ForEach(ShowLock);
        if (isDoingLock) SetLockMode(false);
    }

    void SelectChangeLock(long id, Dictionary<long, Slot> slots)
    {
        if (!ChangLockStateIDs.Remove(id)) ChangLockStateIDs.Add(id);
        ShowLock(id);
    }

    void ShowLock(long id)
    {
        if (slotDict.TryGetValue(id, out var slot) && storageDict.TryGetValue(id, out var record))
            ShowLock(slot, IsLocked(record) != ChangLockStateIDs.Contains(id));
    }
}
