namespace Kelto.DormScene;

/// <summary>One of those who live in the room.</summary>
[Unbuilt]
public sealed class DormCharacter : Component
{
    /// <summary>How high her head is above her feet.</summary>
    public float CharacterNeckToFoot { get; private set; } = 1;

    /// <summary>Turns her to look that way.</summary>
    public void SetForward(Vector3 direction) => Transform.Forward = direction with { Y = 0 };
}
