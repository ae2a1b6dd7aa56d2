namespace Kelto;

/// <summary>Base class for the card of a unit, an accessory or an item. The player can tap, hold and select the card.</summary>
public abstract class StorageSlotBase<T> : Component, ICharacterSlotHandler where T : ModelBase
{
    const float LongPressSeconds = 1, StampSeconds = 0.14f, StampSize = 1.4f;

    /// <summary>The visible parts of the card. The list deactivates them while the card is scrolled out of view.</summary>
    [Authored] public SceneObject face = null!;

    /// <summary><c>selected</c> is the frame of the card whose details are open. <c>seal</c> is the numbered mark on a selected card.</summary>
    [Authored] public SceneObject selected = null!, seal = null!;
    [Authored] public Text selectedText = null!;
    [Authored] public ButtonEvent? m_buttonEvent;

    /// <summary>
    /// <c>locked</c> shows that the unit or accessory is locked, <c>lockMask</c> that the lock mode is on. Null for cards that cannot be locked.
    /// </summary>
    [Authored] public SceneObject? locked, lockMask;

    protected T? data;

    public long ID => data!.ID;

    public RectTransform Rect => (RectTransform)Transform;

    /// <summary>Number on a selected card; -1 if the card has no number.</summary>
    public int SelectedIndex { get; private set; } = -1;

    public bool IsLock => locked is { ActiveSelf: true };

    public bool IsSelected
    {
        get;
        set
        {
            if (field == value) return;
            seal.ActiveSelf = field = value;
            OnSelectedChanged();
            if (!value) return;
            seal.Transform.LocalScale = new Vector3(StampSize);
            seal.Transform.ScaleTo(1, StampSeconds).With(Ease.InCubic);
        }
    }

    /// <summary>Shows a unit, an accessory or an item on the card. Null shows an empty slot.</summary>
    public virtual async Task Init(T? record)
    {
        data = record;
        GameObjectInit();
        await UpdateAllState();
    }

    /// <summary>Updates the card with the current data of its unit, accessory or item.</summary>
    public virtual Task UpdateAllState() => Task.CompletedTask;

    public virtual Task UpdateAllFatigue() => Task.CompletedTask;

    /// <summary>Shows another unit, accessory or item on the card. Null changes nothing.</summary>
    public Task UpdateData(T? record)
    {
        if (record is null) return Task.CompletedTask;
        data = record;
        return UpdateAllState();
    }

    /// <summary>Shows or hides the frame for the card whose details are open.</summary>
    public void SetTouched(bool isTouched) => selected.ActiveSelf = isTouched;

    public void SetLock(bool isLocked) => locked?.ActiveSelf = isLocked;

    public void SetLockMask(bool isShown) => lockMask?.ActiveSelf = isShown;

    public virtual void OnSelect(SceneObject receiver)
    {
        foreach (var handler in receiver.GetAll<IGetCharacterHandler>()) handler.GetCharacter(ID);
    }

    /// <summary>Shows a text instead of the number on a selected card.</summary>
    public void SetSelectedText(string text) => (selectedText.Value, SelectedIndex) = (text, -1);

    public void SetSelectedIndex(int index) => (selectedText.Value, SelectedIndex) = ($"{index:00}", index);

    public void SetOnClickEvent(Action? click, Action? longPress) => m_buttonEvent.OrNull()?.SetPressEvent(click, longPress, LongPressSeconds);

    /// <summary>Called after the card was selected or deselected.</summary>
    protected virtual void OnSelectedChanged()
    {
    }

    /// <summary>Resets the badges of the card. Called before <see cref="Init"/> shows new data.</summary>
    protected virtual void GameObjectInit()
    {
    }
}
