namespace RTE.CharacterEditor;

/// <summary>Row for one animation of a sequence, with its name and length.</summary>
public sealed class ActionBtnUIStruct : Component
{
    [Authored] public Toggle toggle = null!;
    [Authored] public Text nameText = null!;
    [Authored] public Text timeText = null!;
    [Authored] public Button remove = null!;

    public void Show(string name, string time, Action main, Action takeAway)
    {
        (nameText.Value, timeText.Value) = (name, time);
        toggle.Changed = _ => main();
        remove.Clicked = takeAway;
    }

    public void Mark(bool isShown) => toggle.SetQuietly(isShown);
}
