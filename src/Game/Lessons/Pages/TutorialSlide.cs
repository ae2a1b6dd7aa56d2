namespace Kelto;

public sealed class TutorialSlide : Component
{
    [Authored] public Image m_image = null!;

    /// <summary>Contains the title and the text of the slide. It is only visible if the slide has no image.</summary>
    [Authored] public SceneObject m_noImage = null!;
    [Authored] public Text m_title = null!, m_content = null!;

    public void SetInfo(TutorialSlideInfo i_info)
    {
        m_image.Sprite = i_info.specialImage;
        m_image.Object.ActiveSelf = i_info.specialImage is not null;
        m_noImage.ActiveSelf = i_info.specialImage is null;
        (m_title.Value, m_content.Value) = (i_info.title, i_info.content);
    }
}
