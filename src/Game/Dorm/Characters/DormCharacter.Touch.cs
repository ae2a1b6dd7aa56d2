namespace Kelto.DormScene;

// What the player does with her.
public sealed partial class DormCharacter
{
    const float gravity = 20, FirstFallSpeed = 1;

    float fallSpeed = FirstFallSpeed;

    /// <summary>How well she knows the player, from 0.</summary>
    public int Closeness
    {
        get
        {
            FavorabilitySystem.GetFavorabilityInfo(CharacterFlowID, out _, out var level);
            return level;
        }
    }

    /// <summary>The number of the movements that fit that: 1 for a close friend, 3 for somebody who hardly knows the player.</summary>
    public int ReactionID => 3 - Math.Clamp(Closeness, 0, 2);

    /// <summary>Where she was lifted, and is put back to if she cannot be put down elsewhere.</summary>
    public Vector3 SavedPosition { get; private set; }

    /// <summary>Where she was let go.</summary>
    public Vector3 SavedFallPosition { get; private set; }

    /// <summary>She turns to the player, unless she is hurt or has no way off what she sits on.</summary>
    public void OnClick()
    {
        if (IsDead) Core.GetSystem<DormTalkSystem>()!.Talk(this, "我就廢...", 2);
        else if (CurrentAIState is not AIInteractState { HasWayOff: false }) ChangeAIState(DormAIStateID.Present);
    }

    /// <returns>Whether she is lifted.</returns>
    public bool OnLongPress()
    {
        if (IsDead) return false;
        SavedPosition = CurrentAIState.GetStartPosition();
        return ChangeAIState(DormAIStateID.BeGrabbed);
    }

    /// <summary>Lets her down, unless something else has ended that already.</summary>
    public void OnLongPressRelease()
    {
        if (CurrentAIStateID != DormAIStateID.BeGrabbed) return;
        SavedFallPosition = CurrentAIState.GetStartPosition();
        ChangeAIState(DormAIStateID.Falling);
    }

    /// <summary>Keeps her standing where she is, or lets her do as she likes again.</summary>
    public void SetForeverIdle(bool enable)
    {
        if (enable && CurrentAIStateID != DormAIStateID.Idle) ChangeAIState(DormAIStateID.Idle);
        ((AIIdleState)aiStates[(int)DormAIStateID.Idle]).isAlwaysIdle = enable;
    }

    /// <summary>Falls for a frame. True when she has landed.</summary>
    public bool FallDown()
    {
        fallSpeed += gravity * Clock.Delta;
        var height = Transform.Position.Y - fallSpeed * Clock.Delta;
        Transform.Position = Transform.Position with { Y = MathF.Max(height, 0) };
        if (height > 0) return false;
        fallSpeed = FirstFallSpeed;
        return true;
    }

    /// <summary>How far a touch has gone, for the movement that is mixed by it.</summary>
    /// <param name="touchStateName">"TouchStart01"</param>
    public void SetupTouchValue(string touchStateName, float value) => Model.Animator!.SetFloat(touchStateName + "Value", value);

    /// <summary>The same, no faster than by so much.</summary>
    public void AddTouchValue(string touchStateName, float target, float maxDelta)
    {
        var value = Model.Animator!.GetFloat(touchStateName + "Value");
        SetupTouchValue(touchStateName, value + Math.Clamp(target - value, -maxDelta, maxDelta));
    }
}
