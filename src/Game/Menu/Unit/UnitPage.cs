namespace Kelto.MainScene;

/// <summary>What lies behind one of a unit's bookmarks.</summary>
public abstract class UnitPage : Component
{
    [Authored] public CharacterToolUI.Tab tab;

    /// <summary>Of whom it tells.</summary>
    protected CharacterToolUISabrelInfo Unit { get; private set; } = null!;

    protected static CharacterToolUIControl Page => CharacterToolUIControl.GetInstance()!;

    protected static CharacterToolUI View => Page.m_characterToolUIView;

    public void Show(CharacterToolUISabrelInfo unit)
    {
        var isOther = !Object.ActiveSelf || Unit is null || Unit.sbPreset != unit.sbPreset || Unit.sabrel?.ID != unit.sabrel?.ID;
        (Unit, Object.ActiveSelf) = (unit, true);
        if (isOther) Begin();
        Refresh();
    }

    public virtual void Leave() => Object.ActiveSelf = false;

    /// <summary>All of a text that may have been too long for its place, and what its terms mean.</summary>
    protected static void ShowMore(string title, string text) => Dialogs.OpenDialog1Button(title, TermPreset.Instance.Explain(text));

    /// <summary>Another unit is shown, or the page was opened: whatever was chosen before counts no more.</summary>
    protected virtual void Begin()
    {
    }

    /// <summary>Reads everything about her anew.</summary>
    protected abstract void Refresh();
}
