namespace Kelto.MainScene;

/// <summary>What lies behind one of the bookmarks in the book about a companion.</summary>
public abstract class IllustrationInfoPage : Component
{
    public IllustrationCharacterInfoUI Book { protected get; set; } = null!;

    public void Show()
    {
        Object.ActiveSelf = true;
        RefreshUI();
    }

    public virtual void Leave() => Object.ActiveSelf = false;

    /// <summary>Reads everything anew.</summary>
    protected abstract void RefreshUI();
}
