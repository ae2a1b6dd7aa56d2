namespace Kelto.MainScene;

/// <summary>What the list of units shows, and what it does for whoever opens it.</summary>
[Unbuilt]
public sealed class CharacterListUIEventArgs : EventArgs
{
    /// <summary>Told the unit, and the cards of all that are shown.</summary>
    public Action<long, Dictionary<long, CharacterSlot>>? onClick, onLongPress;

    public Action? ReturnBtnAction;
    public CallCharacterUI SourceUI;
    public bool isShowBreakUpBtn, isTopToggleActive;
}
