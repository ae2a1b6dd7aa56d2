namespace Kelto.MainScene;

/// <summary>Shows the unit's picture on the whole screen, without any buttons. A tap closes it.</summary>
public sealed class FullView : Component
{
    [Authored] public FullBodyPicture picture = null!;
    [Authored] public Image background = null!;
    [Authored] public Button m_fullCgCloseButton = null!;

    public void Open(string cgName, Sprite? background)
    {
        this.background.Sprite = background;
        m_fullCgCloseButton.Clicked = () => Object.ActiveSelf = false;
        Object.ActiveSelf = true;
        picture.Show(cgName).Forget();
    }
}
