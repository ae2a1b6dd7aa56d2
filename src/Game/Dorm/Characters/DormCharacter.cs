namespace Kelto.DormScene;

/// <summary>Somebody who lives in a room: what she is at, and what of herself she can move.</summary>
public sealed partial class DormCharacter : Component
{
    AIBaseState[] aiStates = null!;

    public DormAIData AIData { get; private set; } = null!;

    /// <summary>One of "Gentle", "Energy", "Natural", "Indifferent" and "Arrogant".</summary>
    public string Personality { get; private set; } = "";

    /// <summary>Her row.</summary>
    public int CharacterPresetID { get; private set; }

    /// <summary>She herself, among all units of the player.</summary>
    public long CharacterFlowID { get; private set; }

    /// <summary>Too badly hurt for anything but standing there.</summary>
    public bool IsDead => User.SabrelNetwork.SabrelDict.GetValueOrDefault(CharacterFlowID)?.DeadState == DeadState.Dying;

    public DormAIStateID CurrentAIStateID { get; private set; }

    public AIBaseState CurrentAIState => aiStates[(int)CurrentAIStateID];

    /// <summary>Begins her life, once, when her model stands.</summary>
    public void Live(CharacterModel model, Sabrel unit)
    {
        (Model, CharacterFlowID, CharacterPresetID) = (model, unit.ID, unit.PresetID);
        Personality = SabrelPreset.Instance.Find(unit.PresetID)!.personality;
        AIData = DormAIData.Of(Personality);
        model.InitAnimatorKeys();
        UponHeadUI = new SceneObject("UponHead", Object).Transform;
        aiStates =
        [
            new AIIdleState(this), new AIMoveState(this), new AILookAtState(this), new AIInteractState(this), new AIInteractLeaveState(this),
            new AIBeGrabbedState(this), new AIFallingState(this), new AIPresentState(this),
        ];
        CurrentAIState.DoBeforeEntering();
    }

    /// <summary>Lets her do something else, or the same anew. False where she cannot: then she goes on.</summary>
    public bool ChangeAIState(DormAIStateID id)
    {
        if (!aiStates[(int)id].DoBeforeEntering()) return false;
        if (id != CurrentAIStateID) CurrentAIState.DoBeforeLeaving();
        CurrentAIStateID = id;
        return true;
    }

    public Vector3 GetStartPosition() => CurrentAIState.GetStartPosition();

    /// <summary>The furniture has changed about her, perhaps.</summary>
    public void FollowRoom() => CurrentAIState.FollowRoom();

    // Hidden, she has forgotten how she stood.
    protected override void OnEnabled()
    {
        if (Model is not null) BeInPose();
    }

    protected override void OnUpdate()
    {
        GoOnSettling();
        CurrentAIState.Update();
    }
}
