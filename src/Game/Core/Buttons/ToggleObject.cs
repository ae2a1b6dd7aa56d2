namespace Kelto;

/// <summary>A tab whose background can be changed between a white and a gray image. Nothing in the game uses it.</summary>
public sealed class ToggleObject : Component
{
    [Authored] public Sprite? whiteImage, grayImage;
    [Authored] public Image bg = null!;
    [Authored] public Text text = null!;

    public Toggle toggle => field ??= Get<Toggle>()!;

    public void SetVisibility(bool i_visible) => Object.ActiveSelf = i_visible;

    public void SetIsOnWithoutNotify(bool i_on) => toggle.SetQuietly(i_on);

    public void SetOnValueChanged(Action<bool>? i_act) => toggle.Changed = i_act;

    public void SetIconColors(Color i_bgColor, Color i_textColor) => (bg.Color, text.Color) = (i_bgColor, i_textColor);

    public void SetIconImage(bool isWhite) => bg.Sprite = isWhite ? whiteImage : grayImage;
}
