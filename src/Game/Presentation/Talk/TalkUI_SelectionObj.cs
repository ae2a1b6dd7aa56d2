namespace Kelto;

/// <summary>A choice that the player can select. It is highlighted while the pointer is over it.</summary>
public sealed class TalkUI_SelectionObj : Component, IPointerEnter, IPointerExit
{
    [Authored] public Text text = null!;
    [Authored] public Button button = null!;

    /// <summary>Highlight that is visible while the pointer is over the choice.</summary>
    [Authored] public SceneObject light = null!;

    [Authored] public Color brightTextColor = new(1, 0.84f, 0.67f);
    [Authored] public Color darkTextColor = new(0.38f, 0.29f, 0.25f);

    public void SetText(string i_text)
    {
        text.Value = i_text;
        Light(false);
    }

    public void SetButton(Action i_action) => button.Clicked = i_action;

    public void OnPointerEnter(PointerEvent pointer)
    {
        Log.Info("OnPointerEnter");
        Light(true);
    }

    public void OnPointerExit(PointerEvent pointer)
    {
        Log.Info("OnPointerExit");
        Light(false);
    }

    void Light(bool isOn)
    {
        light.ActiveSelf = isOn;
        text.Color = isOn ? darkTextColor : brightTextColor;
    }
}
