namespace Kelto.MainScene;

/// <summary>Base class for the tabs on the page of a unit.</summary>
public abstract class UnitPage : Component
{
    [Authored] public CharacterToolUI.Tab tab;

    /// <summary>The displayed unit.</summary>
    protected CharacterToolUISabrelInfo Unit { get; private set; } = null!;

    protected static CharacterToolUIControl Page => CharacterToolUIControl.GetInstance()!;

    protected static CharacterToolUI View => Page.m_characterToolUIView;

    public void Show(CharacterToolUISabrelInfo unit)
    {
        var isOther = !Object.ActiveSelf || Unit is null || Unit.sbPreset != unit.sbPreset || Unit.sabrel?.ID != unit.sabrel?.ID;
        (Unit, Object.ActiveSelf) = (unit, true);
        if (isOther) ResetSelection();
        Refresh();
    }

    public virtual void Close() => Object.ActiveSelf = false;

    /// <summary>Opens a dialog with the whole text and explanations of its terms.</summary>
    protected static void ShowExplanation(string title, string text) => Dialogs.OpenDialog1Button(title, TermPreset.Instance.Explain(text));

    /// <summary>Resets the player's selection. Called when the tab opens or shows another unit.</summary>
    protected virtual void ResetSelection()
    {
    }

    /// <summary>Updates the tab with the data of <see cref="Unit"/>.</summary>
    protected abstract void Refresh();
}
