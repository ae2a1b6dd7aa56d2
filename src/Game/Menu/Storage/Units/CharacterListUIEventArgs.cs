namespace Kelto.MainScene;

/// <summary>What the list of units shows, and what it does for whoever opens it.</summary>
public sealed class CharacterListUIEventArgs(CallCharacterUI sourceUI) : EventArgs
{
    public readonly CallCharacterUI SourceUI = sourceUI;

    /// <summary>Told the unit, and the cards of all.</summary>
    public Action<long, Dictionary<long, CharacterSlot>>? OnClickAction, OnLongPressAction;

    public Action? ReturnBtnAction;

    /// <summary>Says why a unit cannot be chosen now; null where she can.</summary>
    public Func<long, string?>? UnselectableReason;

    /// <summary>The tabs that lead to accessories and items.</summary>
    public bool isTopToggleActive;

    /// <summary>Whether the player can lock units here, and look at their values.</summary>
    public bool isShowBreakUpBtn;

    public bool isShowRemoveBtn;
    public Action? RemoveAction;

    /// <summary>The bar with two buttons below.</summary>
    public bool isCheckButtomActive;
    public Action? OKAction;
    public Action<Dictionary<long, CharacterSlot>>? CancelAction;

    /// <summary>Whether cards are numbered by their places among these; 0 is an empty place.</summary>
    public bool isShowSelectedSBIDsIndex;
    public long[] ShowSelectedSBIDs = [];

    /// <summary>Whether cards are numbered by the seats of the spa.</summary>
    public bool isShowSelectSpa;
    public Dictionary<int, long>? selectSpa;

    /// <summary>How many are chosen, and of how many.</summary>
    public bool isShowSelectedInfo;
    public string? SelectedInfoTitle;
    public int curMemberCount, maxMemberCount;

    /// <summary>With fewer there is nothing to confirm.</summary>
    public int leastMemberCount;

    /// <summary>Whether cards say with whom the stage that is open drops more.</summary>
    public bool isShowDropBonus;

    /// <summary>For the sources that show certain units only: their rows in the table, and who is left out.</summary>
    public List<int> showSBPresetIDs = [];
    public List<long> exceptSBIDs = [];
}
