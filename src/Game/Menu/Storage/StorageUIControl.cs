using Kelto.MainScene;

namespace Kelto;

/// <summary>Base class for the screens that open a list of units, accessories or items.</summary>
/// <typeparam name="TArgs">Type of the options with which the list is opened.</typeparam>
public abstract class StorageUIControl<TView, TArgs> : UIControl<TView>, IGetCharacterHandler where TView : UIView where TArgs : EventArgs
{
    /// <summary>Object that contains all lists of the screen.</summary>
    [Authored] public SceneObject UICanvas = null!;

    /// <summary>Object whose components receive the ID of the selected unit, accessory or item; null if there is none.</summary>
    [Authored] public SceneObject? receiverObject;

    /// <summary>Opens the list. Without new options, it uses those of the last time.</summary>
    public sealed override void ShowUI(EventArgs? e)
    {
        uiEvent = e as TArgs ?? uiEvent;
        if (uiEvent is not TArgs args) return;
        SetUp(args);
        base.ShowUI(args);
    }

    /// <summary>Updates the open list with the same options.</summary>
    public void RefreshInfo() => ShowUI(null);

    public void GetCharacter(long id)
    {
        MainManager.GetInstance()?.ReturnPrevUI();
        foreach (var handler in receiverObject.OrNull()?.GetAll<IGetCharacterHandler>() ?? []) handler.GetCharacter(id);
    }

    protected abstract void SetUp(TArgs args);
}
