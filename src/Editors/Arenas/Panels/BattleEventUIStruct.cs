/*
 * Lets the author give the selected object a BattleEvent, remove it, or change its timing and
 * utility ID. On selection, the base class has the event found and its values saved, then fills
 * and connects the controls. A change of type destroys the component and may add a new one, while
 * the other two controls write straight into the existing component. SetBack therefore builds a
 * new event from the saved values, and targetBE must follow each replacement.
 */
namespace RTE.BattleSceneEditor;

/// <summary>Panel for the effect that an object has on the units that stand on it, and for the time when this happens.</summary>
public sealed class BattleEventUIStruct : BSEditorUIStruct
{
    readonly Dropdown eventTypeDropdown;
    readonly SceneObject terrainGameObject;
    readonly Dropdown terrainTimingDropdown;
    readonly InputField terrainUtilityIF;
    BattleEvent? targetBE;
    BattleEventType oriEventType;
    BattleEventTiming oriTerrainTiming;
    int oriTerrainUtilityID = 1;

    public BattleEventUIStruct(SceneObject setUIObject) : base(setUIObject)
    {
        (eventTypeDropdown, terrainGameObject) = (Find<Dropdown>("EventType/Dropdown"), gameObject.Child("Terrain")!);
        (terrainTimingDropdown, terrainUtilityIF) = (Find<Dropdown>("Terrain/Timing/Dropdown"), Find<InputField>("Terrain/Utility/InputField"));
    }

    /// <summary>
    /// The dropdown's entries must have the same order as the numbers of BattleEventType, because
    /// OnEventTypeChange compares the chosen index with the enum value.
    /// </summary>
    public static int GetBattleEventDropdownValue(BattleEvent? battleEvent) => (int)(battleEvent.OrNull()?.type ?? BattleEventType.NULL);

    public static int GetTerrainTimingDropdownValue(BattleEvent? battleEvent)
        => battleEvent.OrNull() is { type: BattleEventType.Terrain } terrain ? (int)terrain.timing : 0;

    /// <summary>
    /// Reads the component from the target again instead of using targetBE. No component counts as
    /// type NULL. Timing and ID are compared only for a terrain event: a saved ID of 1 and a
    /// current ID of 2 give true.
    /// </summary>
    public bool HasChanged() => target.OrNull()?.Get<BattleEvent>() is not { } now ? oriEventType != BattleEventType.NULL
        : now.type != oriEventType || now.type == BattleEventType.Terrain && (now.timing, now.utilityID) != (oriTerrainTiming, oriTerrainUtilityID);

    public override void SetBack()
    {
        if (!target.Exists()) return;
        SetupDefaultValue();
        Refresh();
    }

    protected override void SetupOtherInfo() => targetBE = target!.Get<BattleEvent>();

    /// <summary>
    /// Without an event, Enter and 1 are saved, and AddTerrainEvent uses them if the author then
    /// chooses Terrain.
    /// </summary>
    protected override void SaveOriData() => (oriEventType, oriTerrainTiming, oriTerrainUtilityID)
        = targetBE is null ? (BattleEventType.NULL, BattleEventTiming.Enter, 1) : (targetBE.type, targetBE.timing, targetBE.utilityID);

    protected override void ResetUI()
    {
        eventTypeDropdown.Changed = terrainTimingDropdown.Changed = null;
        terrainUtilityIF.Ended = null;
    }

    protected override void SetupUIDefaultValue()
    {
        eventTypeDropdown.Value = GetBattleEventDropdownValue(targetBE);
        terrainGameObject.ActiveSelf = targetBE.OrNull() is { type: BattleEventType.Terrain };
        terrainTimingDropdown.Value = GetTerrainTimingDropdownValue(targetBE);
        terrainUtilityIF.SetQuietly($"{targetBE.OrNull()?.utilityID ?? oriTerrainUtilityID}");
    }

    protected override void SetupUIListener()
    {
        eventTypeDropdown.Changed = OnEventTypeChange;
        terrainTimingDropdown.Changed = OnTerrainTimingChange;
        terrainUtilityIF.Ended = OnTerrainUtilityIFChange;
    }

    void SetEventNull()
    {
        targetBE.OrNull()?.DestroyNow();
        targetBE = null;
    }

    void SetupDefaultValue()
    {
        SetEventNull();
        if (oriEventType == BattleEventType.Terrain) AddTerrainEvent();
    }

    void AddTerrainEvent()
    {
        // The new event starts with the saved values, not the last ones typed: with a saved ID of
        // 1, typing 5, then choosing NULL and Terrain again gives 1.
        targetBE = target!.Add<BattleEvent>();
        (targetBE.type, targetBE.timing, targetBE.utilityID) = (BattleEventType.Terrain, oriTerrainTiming, oriTerrainUtilityID);
    }

    void OnEventTypeChange(int value)
    {
        if (!target.Exists()) return;
        SetEventNull();
        if (value == (int)BattleEventType.Terrain) AddTerrainEvent();
        // Refresh disconnects this handler before it sets the dropdown, so the handler does not
        // start itself again.
        Refresh();
    }

    void OnTerrainTimingChange(int value)
    {
        if (targetBE.OrNull() is { } terrain) terrain.timing = (BattleEventTiming)value;
    }

    void OnTerrainUtilityIFChange(string text)
    {
        var number = Parser.ToInt(text);
        terrainUtilityIF.SetQuietly($"{number}");
        if (targetBE.OrNull() is { } terrain) terrain.utilityID = number;
    }
}
