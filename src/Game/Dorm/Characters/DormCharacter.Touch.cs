namespace Kelto.DormScene;

// Interactions between the player and the character.
public sealed partial class DormCharacter
{
    const float gravity = 20, InitialFallSpeed = 1;

    float fallSpeed = InitialFallSpeed;

    /// <summary>Level of the friendship between the player and the character; 0 is the lowest.</summary>
    public int FriendshipLevel
    {
        get
        {
            FavorabilitySystem.GetFavorabilityInfo(CharacterFlowID, out _, out var level);
            return level;
        }
    }

    /// <summary>Number at the end of the reaction animations' names: 1 for a close friend, 3 for a character that hardly knows the player.</summary>
    public int ReactionID => 3 - Math.Clamp(FriendshipLevel, 0, 2);

    /// <summary>Position at which the player picked the character up. The character returns there if it cannot land elsewhere.</summary>
    public Vector3 SavedPosition { get; private set; }

    /// <summary>Position at which the player dropped the character.</summary>
    public Vector3 SavedFallPosition { get; private set; }

    /// <summary>Opens the close view, unless the character is badly injured or cannot get up from its furniture.</summary>
    public void OnClick()
    {
        if (IsDead) Core.GetSystem<DormTalkSystem>()!.Talk(this, "我就廢...", 2);
        else if (CurrentAIState is not AIInteractState { CanLeave: false }) ChangeAIState(DormAIStateID.Present);
    }

    /// <summary>Lets the player pick the character up. Returns false if that is not possible.</summary>
    public bool OnLongPress()
    {
        if (IsDead) return false;
        SavedPosition = CurrentAIState.GetStartPosition();
        return ChangeAIState(DormAIStateID.BeGrabbed);
    }

    /// <summary>Drops the character. Nothing happens if the player is no longer holding it.</summary>
    public void OnLongPressRelease()
    {
        if (CurrentAIStateID != DormAIStateID.BeGrabbed) return;
        SavedFallPosition = CurrentAIState.GetStartPosition();
        ChangeAIState(DormAIStateID.Falling);
    }

    /// <summary>Keeps the character in the idle state, or lets it continue with other activities.</summary>
    /// <param name="enable">True to keep it in the idle state until the next call with false.</param>
    public void SetForeverIdle(bool enable)
    {
        if (enable && CurrentAIStateID != DormAIStateID.Idle) ChangeAIState(DormAIStateID.Idle);
        ((AIIdleState)aiStates[(int)DormAIStateID.Idle]).isAlwaysIdle = enable;
    }

    /// <summary>Moves the character downward for one frame. Returns true when it has reached the floor.</summary>
    public bool FallDown()
    {
        fallSpeed += gravity * Clock.Delta;
        var height = Transform.Position.Y - fallSpeed * Clock.Delta;
        Transform.Position = Transform.Position with { Y = MathF.Max(height, 0) };
        if (height > 0) return false;
        fallSpeed = InitialFallSpeed;
        return true;
    }

    /// <summary>Sets how far the character's head is tilted while the player strokes it.</summary>
    /// <param name="touchStateName">Name of the touch animation, for example "TouchStart01".</param>
    /// <param name="value">From -1 (the pointer has moved to the right) to 1 (to the left); 0 for an upright head.</param>
    public void SetupTouchValue(string touchStateName, float value) => Model.Animator!.SetFloat(touchStateName + "Value", value);

    /// <summary>
    /// Tilts the character's head a little more toward a target value, while the player strokes it. The values are those of <see cref="SetupTouchValue"/>.
    /// </summary>
    /// <param name="maxDelta">Maximum change of the value in this call.</param>
    public void AddTouchValue(string touchStateName, float target, float maxDelta)
    {
        var value = Model.Animator!.GetFloat(touchStateName + "Value");
        SetupTouchValue(touchStateName, value + Math.Clamp(target - value, -maxDelta, maxDelta));
    }
}
