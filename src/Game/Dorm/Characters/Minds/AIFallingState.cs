namespace Kelto.DormScene;

/// <summary>Comes down again after she was carried.</summary>
[Unbuilt]
public sealed class AIFallingState(DormCharacter character) : AIBaseState(character)
{
    public override bool DoBeforeEntering() => false;

    public override void Update()
    {
    }
}
