namespace Kelto.DormScene;

/// <summary>Is with the player, who sees her from near.</summary>
[Unbuilt]
public sealed class AIPresentState(DormCharacter character) : AIBaseState(character)
{
    public override bool DoBeforeEntering() => false;

    public override void Update()
    {
    }
}
