namespace Kelto.MainScene;

/// <summary>The player's name, level and picture in the corner of the main screen.</summary>
public sealed class PlayerUI : Component
{
    // The card grows with the name, up to a width at which it would cover the secretary.
    const float LeastWidth = 432, MostWidth = 564, FaceWidth = 138, Gap = 24;
    const float FontSize = 28, SmallFontSize = 24;

    [Authored] public Text m_name = null!, m_level = null!;
    [Authored] public Image m_icon = null!, m_exp = null!;
    [Authored] public Button m_button = null!;

    public void SetPlayerName(string i_name)
    {
        m_name.Value = i_name;
        MakeRoom();
    }

    /// <param name="i_exp">Progress to the next level, as a fraction (0 to 1).</param>
    public void SetLevel(int i_level, float i_exp)
    {
        (m_level.Value, m_exp.FillAmount) = (string.Format(Tools.GetSystemText(SystemText.PlayerLevel), i_level), i_exp);
        MakeRoom();
    }

    public void SetSecretaryIcon(Sprite? i_sprite)
    {
        m_icon.Sprite = i_sprite;
        m_icon.Object.ActiveSelf = i_sprite != null;
    }

    public void SetButtonAction(Action i_act) => m_button.Clicked = i_act;

    void MakeRoom()
    {
        var beside = Gap + m_level.PreferredWidth + Gap;
        m_name.FontSize = FontSize;
        if (FaceWidth + m_name.PreferredWidth + beside > MostWidth) m_name.FontSize = SmallFontSize;
        Object.Rect.Width = Math.Clamp(FaceWidth + MathF.Ceiling(m_name.PreferredWidth) + beside, LeastWidth, MostWidth);
        m_name.Rect.InsetMax = m_name.Rect.InsetMax with { X = -beside };
    }
}
