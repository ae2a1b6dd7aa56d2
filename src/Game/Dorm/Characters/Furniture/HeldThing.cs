namespace Kelto.DormScene.Items;

/// <summary>Puts something into her hand while she is in a movement: a book, a cup.</summary>
public sealed class HeldThing : StateBehaviour
{
    [Authored] public SceneObject thing = null!;
    [Authored] public BodyParts hand = BodyParts.RightHand;

    SceneObject? held;

    protected override void OnEnter(Animator animator, StateInfo state, int layer)
        => held = thing.Copy(new CharacterFactory().GetBodyParts(animator.Object)[(int)hand]!.Object);

    protected override void OnExit(Animator animator, StateInfo state, int layer) => held.OrNull()?.Destroy();
}
