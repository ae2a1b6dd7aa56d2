using Kelto.MainScene;

namespace Kelto;

/// <summary>Opens a list of the storage for whoever wants something of it.</summary>
/// <typeparam name="TArgs">Says what is wanted.</typeparam>
public abstract class StorageUIControl<TView, TArgs> : UIControl<TView>, IGetCharacterHandler where TView : UIView where TArgs : EventArgs
{
    /// <summary>What all lists of the place show themselves in.</summary>
    [Authored] public SceneObject UICanvas = null!;

    /// <summary>Told which record was picked.</summary>
    [Authored] public SceneObject? receiverObject;

    /// <summary>Without anything new, the list is as it was opened last.</summary>
    public sealed override void ShowUI(EventArgs? e)
    {
        uiEvent = e as TArgs ?? uiEvent;
        if (uiEvent is not TArgs args) return;
        SetUp(args);
        base.ShowUI(args);
    }

    /// <summary>Shows it anew as it is open.</summary>
    public void RefreshInfo() => ShowUI(null);

    public void GetCharacter(long id)
    {
        MainManager.GetInstance()?.ReturnPrevUI();
        foreach (var handler in receiverObject.OrNull()?.GetAll<IGetCharacterHandler>() ?? []) handler.GetCharacter(id);
    }

    protected abstract void SetUp(TArgs args);
}
