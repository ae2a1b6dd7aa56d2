namespace Kelto.DormScene;

/// <summary>Hangs from the player's finger.</summary>
[Unbuilt]
public sealed class AIBeGrabbedState(DormCharacter character) : AIBaseState(character)
{
    public override bool DoBeforeEntering() => false;

    public override void Update()
    {
    }
}
