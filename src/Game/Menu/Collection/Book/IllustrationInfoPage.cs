namespace Kelto.MainScene;

/// <summary>Base class for the pages with information about a companion or an enemy.</summary>
public abstract class IllustrationInfoPage : Component
{
    public IllustrationCharacterInfoUI CharacterInfo { protected get; set; } = null!;

    public void Show()
    {
        Object.ActiveSelf = true;
        RefreshUI();
    }

    public virtual void Close() => Object.ActiveSelf = false;

    /// <summary>Loads the content of the page again.</summary>
    protected abstract void RefreshUI();
}
