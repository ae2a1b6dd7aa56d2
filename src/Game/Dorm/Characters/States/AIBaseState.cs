namespace Kelto.DormScene;

/// <summary>AI state of a character in the dormitory.</summary>
public abstract class AIBaseState(DormCharacter character)
{
    protected DormCharacter dormCharacter { get; } = character;

    protected DormAIData aiData => dormCharacter.AIData;

    protected static InteractSystem interactSystem => Core.GetSystem<InteractSystem>()!;

    /// <summary>Position of the character, or its destination while it is walking.</summary>
    public virtual Vector3 Goal => dormCharacter.Transform.Position;

    /// <summary>
    /// Prepares the state while the previous one is still active. Returns false if the state is not possible now; the previous one then continues.
    /// </summary>
    public abstract bool DoBeforeEntering();

    public abstract void Update();

    public virtual void DoBeforeLeaving()
    {
    }

    /// <summary>Returns the position to which the character returns if the player picks it up in this state.</summary>
    public virtual Vector3 GetStartPosition() => dormCharacter.Transform.Position;

    /// <summary>Runs after the furniture of the room has changed.</summary>
    public virtual void OnRoomChanged() => dormCharacter.MoveToFreePosition();

    protected static bool CheckProbability(float percent) => percent > 0 && Chance.Between(0f, 100f) <= percent;
}
