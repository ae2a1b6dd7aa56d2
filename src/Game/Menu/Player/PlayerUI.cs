namespace Kelto.MainScene;

/// <summary>The player's name and level, and the icon of the secretary, in the corner of the main screen.</summary>
public sealed class PlayerUI : Component
{
    const float FontSize = 28;

    [Authored] public Text m_name = null!, m_level = null!;
    [Authored] public Image m_icon = null!, m_exp = null!;
    [Authored] public Button m_button = null!;

    public void SetPlayerName(string i_name)
    {
        (m_name.Value, m_name.FontSize) = (i_name, FontSize);
        // A long name in capital letters becomes smaller, so that no letter is missing.
        if (m_name.PreferredWidth > m_name.Rect.Width) m_name.FontSize *= m_name.Rect.Width / (m_name.PreferredWidth + 1);
    }

    /// <param name="i_exp">Progress to the next level, as a fraction (0 to 1).</param>
    public void SetLevel(int i_level, float i_exp)
        => (m_level.Value, m_exp.FillAmount) = (string.Format(Tools.GetSystemText(SystemText.PlayerLevel), i_level), i_exp);

    public void SetSecretaryIcon(Sprite? i_sprite)
    {
        m_icon.Sprite = i_sprite;
        m_icon.Object.ActiveSelf = i_sprite.Exists();
    }

    public void SetButtonAction(Action i_act) => m_button.Clicked = i_act;
}
