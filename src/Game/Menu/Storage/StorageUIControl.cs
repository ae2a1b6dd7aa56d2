using Kelto.MainScene;

namespace Kelto;

/// <summary>Opens a list of the storage for whoever wants something of it.</summary>
public abstract class StorageUIControl : UIControl, IGetCharacterHandler
{
    /// <summary>What all lists of the place show themselves in.</summary>
    [Authored] public SceneObject UICanvas = null!;

    /// <summary>Told which record was picked.</summary>
    [Authored] public SceneObject? receiverObject;

    public void GetCharacter(long id)
    {
        MainManager.GetInstance()?.ReturnPrevUI();
        foreach (var handler in receiverObject.OrNull()?.GetAll<IGetCharacterHandler>() ?? []) handler.GetCharacter(id);
    }
}
