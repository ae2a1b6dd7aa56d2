namespace Kelto.MainScene;

/// <summary>Options with which a screen opens the list of units.</summary>
public sealed class CharacterListUIEventArgs(CallCharacterUI sourceUI) : EventArgs
{
    public readonly CallCharacterUI SourceUI = sourceUI;

    /// <summary>Called for a tap or a long press on a card, with the ID of the unit and all cards by ID.</summary>
    public Action<long, Dictionary<long, CharacterSlot>>? OnClickAction, OnLongPressAction;

    public Action? ReturnBtnAction;

    /// <summary>Returns the reason why the player cannot select a unit; null if the unit can be selected.</summary>
    public Func<long, string?>? UnselectableReason;

    /// <summary>True to show the tabs for accessories and items.</summary>
    public bool isTopToggleActive;

    /// <summary>True to show the buttons that lock units and show their stats.</summary>
    public bool isShowBreakUpBtn;

    public bool isShowRemoveBtn;
    public Action? RemoveAction;

    /// <summary>True to show the bar with the OK and Cancel buttons.</summary>
    public bool isCheckButtomActive;
    public Action? OKAction;
    public Action<Dictionary<long, CharacterSlot>>? CancelAction;

    /// <summary>True to number the cards by their positions in <see cref="ShowSelectedSBIDs"/>, from 1. An ID of 0 is an empty slot.</summary>
    public bool isShowSelectedSBIDsIndex;
    public long[] ShowSelectedSBIDs = [];

    /// <summary>True to show the units' seat numbers in the spa. They are the keys of <see cref="selectSpa"/>.</summary>
    public bool isShowSelectSpa;
    public Dictionary<int, long>? selectSpa;

    /// <summary>True to show the number of selected units and the maximum.</summary>
    public bool isShowSelectedInfo;
    public string? SelectedInfoTitle;
    public int curMemberCount, maxMemberCount;

    /// <summary>Minimum number of selected units. The OK button is disabled below it.</summary>
    public int leastMemberCount;

    /// <summary>True to show the units' drop bonus in the current stage.</summary>
    public bool isShowDropBonus;

    /// <summary>IDs of the characters to show, for the reform and skill screens. <c>exceptSBIDs</c> contains the IDs of units to hide.</summary>
    public List<int> showSBPresetIDs = [];
    public List<long> exceptSBIDs = [];
}
