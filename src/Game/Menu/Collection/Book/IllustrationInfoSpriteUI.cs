namespace Kelto.MainScene;

/// <summary>An icon with a title and a text.</summary>
public sealed class IllustrationInfoSpriteUI : Component
{
    [Authored] public Text titleText = null!, contentText = null!;

    public void SetupUI(string titleTxt, string contentTxt) => (titleText.Value, contentText.Value) = (titleTxt, contentTxt);
}
