namespace Kelto.MainScene;

/// <summary>A unit before her window, as large as the screen and with nothing else. A tap ends it.</summary>
public sealed class FullView : Component
{
    [Authored] public FullBodyPicture picture = null!;
    [Authored] public Image window = null!;
    [Authored] public Button m_fullCgCloseButton = null!;

    public void Open(string cgName, Sprite? background)
    {
        window.Sprite = background;
        m_fullCgCloseButton.Clicked = () => Object.ActiveSelf = false;
        Object.ActiveSelf = true;
        picture.Show(cgName).Forget();
    }
}
