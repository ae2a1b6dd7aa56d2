namespace Kelto.MainScene;

/// <summary>The collection of everything that the player has met or owned: companions, enemies, stories and furniture.</summary>
public sealed class IllustrationUIControl : UIControl<IllustrationUI>
{
    [Authored] public IllustrationUI illustrationUIView = null!;

    protected override IllustrationUI View => illustrationUIView;

    public static IllustrationUIControl? GetInstance() => Only<IllustrationUIControl>.Instance;

    public Task Init()
    {
        Initialize(null, null);
        return illustrationUIView.PreloadUI();
    }

    /// <summary>Opens the details of a companion or an enemy.</summary>
    /// <param name="setPresetID">ID of the character in its data table.</param>
    /// <param name="setIsSB">True for a companion, false for an enemy.</param>
    public void ShowCharacterInfo(int setPresetID, bool setIsSB, IllustrationCharacterInfoUI.InfoMode page = IllustrationCharacterInfoUI.InfoMode.History)
        => illustrationUIView.illustrationInfoUI.ShowUI(setPresetID, setIsSB, page);
}
