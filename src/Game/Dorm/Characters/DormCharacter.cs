namespace Kelto.DormScene;

/// <summary>A resident in the dormitory room. Its AI state defines what it does.</summary>
public sealed partial class DormCharacter : Component
{
    AIBaseState[] aiStates = null!;

    public DormAIData AIData { get; private set; } = null!;

    /// <summary>Personality of the character: "Gentle", "Energy", "Natural", "Indifferent" or "Arrogant".</summary>
    public string Personality { get; private set; } = "";

    /// <summary>ID of the unit's row in <see cref="SabrelPreset"/>, which defines its name and appearance.</summary>
    public int CharacterPresetID { get; private set; }

    /// <summary>ID of this unit in the player's account.</summary>
    public long CharacterFlowID { get; private set; }

    /// <summary>True if the unit is so badly injured that it can only stand.</summary>
    public bool IsDead => User.SabrelNetwork.SabrelDict.GetValueOrDefault(CharacterFlowID)?.DeadState == DeadState.Dying;

    public DormAIStateID CurrentAIStateID { get; private set; }

    public AIBaseState CurrentAIState => aiStates[(int)CurrentAIStateID];

    /// <summary>Initializes the character. Call this once.</summary>
    public void Initialize(CharacterModel model, Sabrel unit)
    {
        (Model, CharacterFlowID, CharacterPresetID) = (model, unit.ID, unit.PresetID);
        Personality = SabrelPreset.Instance.Find(unit.PresetID)!.personality;
        AIData = DormAIData.Create(Personality);
        model.InitAnimatorKeys();
        UponHeadUI = new SceneObject("UponHead", Object).Transform;
        aiStates =
        [
            new AIIdleState(this), new AIMoveState(this), new AILookAtState(this), new AIInteractState(this), new AIInteractLeaveState(this),
            new AIBeGrabbedState(this), new AIFallingState(this), new AIPresentState(this),
        ];
        CurrentAIState.DoBeforeEntering();
    }

    /// <summary>Changes the AI state, or restarts it. Returns false if the new state is not possible now; the current one then continues.</summary>
    public bool ChangeAIState(DormAIStateID id)
    {
        if (!aiStates[(int)id].DoBeforeEntering()) return false;
        if (id != CurrentAIStateID) CurrentAIState.DoBeforeLeaving();
        CurrentAIStateID = id;
        return true;
    }

    public Vector3 GetStartPosition() => CurrentAIState.GetStartPosition();

    /// <summary>Tells the current AI state that the furniture of the room has changed.</summary>
    public void OnRoomChanged() => CurrentAIState.OnRoomChanged();

    // Starts the current animation again, because the animator loses its state when the object is hidden.
    protected override void OnEnabled()
    {
        if (Model is not null) StartInPose();
    }

    protected override void OnUpdate()
    {
        UpdateMoving();
        CurrentAIState.Update();
    }
}
