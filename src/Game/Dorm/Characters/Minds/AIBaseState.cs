namespace Kelto.DormScene;

/// <summary>Something that somebody who lives in a room can be at.</summary>
public abstract class AIBaseState(DormCharacter character)
{
    protected DormCharacter dormCharacter { get; } = character;

    protected DormAIData aiData => dormCharacter.AIData;

    protected static InteractSystem interactSystem => Core.GetSystem<InteractSystem>()!;

    /// <summary>Where she stays, or will be.</summary>
    public virtual Vector3 Goal => dormCharacter.Transform.Position;

    /// <summary>Prepares it, while the state before still holds. False where it cannot be now: then nothing changes.</summary>
    public abstract bool DoBeforeEntering();

    public abstract void Update();

    public virtual void DoBeforeLeaving()
    {
    }

    /// <summary>Where she is put back to when she was lifted out of this state.</summary>
    public virtual Vector3 GetStartPosition() => dormCharacter.Transform.Position;

    /// <summary>The room has changed about her.</summary>
    public virtual void FollowRoom() => dormCharacter.StepAside();

    protected static bool CheckProbability(float percent) => percent > 0 && Chance.Between(0f, 100f) <= percent;
}
