namespace Kelto;

/// <summary>The card of a record: it can be tapped, pressed long, and marked as picked.</summary>
public abstract class StorageSlotBase<T> : Component, ICharacterSlotHandler where T : ModelBase
{
    const float LongPressSeconds = 1, StampSeconds = 0.14f, StampSize = 1.4f;

    /// <summary>All that is seen of it. A list switches off what is outside of its view.</summary>
    [Authored] public SceneObject face = null!;

    /// <summary>A frame behind the card of which is told, and the seal with its number on a picked one.</summary>
    [Authored] public SceneObject selected = null!, seal = null!;
    [Authored] public Text selectedText = null!;
    [Authored] public ButtonEvent? m_buttonEvent;

    /// <summary>Says that it is locked, and that a tap would lock it. Where nothing can be locked, they are not there.</summary>
    [Authored] public SceneObject? locked, lockMask;

    protected T? data;

    public long ID => data!.ID;

    public RectTransform Rect => (RectTransform)Transform;

    /// <summary>The number of a picked card; -1 for none.</summary>
    public int SelectedIndex { get; private set; } = -1;

    public bool IsLock => locked is { ActiveSelf: true };

    public bool IsSelected
    {
        get;
        set
        {
            if (field == value) return;
            seal.ActiveSelf = field = value;
            ShowPicked();
            if (!value) return;
            seal.Transform.LocalScale = new Vector3(StampSize);
            seal.Transform.ScaleTo(1, StampSeconds).With(Ease.InCubic);
        }
    }

    /// <summary>Shows a record, or an empty place.</summary>
    public virtual async Task Init(T? record)
    {
        data = record;
        GameObjectInit();
        await UpdateAllState();
    }

    /// <summary>Shows what the server has said last.</summary>
    public virtual Task UpdateAllState() => Task.CompletedTask;

    public virtual Task UpdateAllFatigue() => Task.CompletedTask;

    /// <summary>Shows another record; without one nothing changes.</summary>
    public Task UpdateData(T? record)
    {
        if (record is null) return Task.CompletedTask;
        data = record;
        return UpdateAllState();
    }

    /// <summary>Marks it as the one of which is told.</summary>
    public void SetTouched(bool isTouched) => selected.ActiveSelf = isTouched;

    public void SetLock(bool isLocked) => locked?.ActiveSelf = isLocked;

    public void SetLockMask(bool isShown) => lockMask?.ActiveSelf = isShown;

    public virtual void OnSelect(SceneObject receiver)
    {
        foreach (var handler in receiver.GetAll<IGetCharacterHandler>()) handler.GetCharacter(ID);
    }

    /// <summary>Writes something in place of the number.</summary>
    public void SetSelectedText(string text) => (selectedText.Value, SelectedIndex) = (text, -1);

    public void SetSelectedIndex(int index) => (selectedText.Value, SelectedIndex) = ($"{index:00}", index);

    public void SetOnClickEvent(Action? click, Action? longPress) => m_buttonEvent.OrNull()?.SetPressEvent(click, longPress, LongPressSeconds);

    /// <summary>It has just been picked, or is no more.</summary>
    protected virtual void ShowPicked()
    {
    }

    /// <summary>Takes all marks off.</summary>
    protected virtual void GameObjectInit()
    {
    }
}
