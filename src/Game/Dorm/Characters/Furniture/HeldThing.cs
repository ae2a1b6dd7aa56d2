namespace Kelto.DormScene.Items;

/// <summary>Puts something into her hand while she is in a movement: a book, a cup.</summary>
public sealed class HeldThing : StateBehaviour
{
    [Authored] public SceneObject thing = null!;
    [Authored] public BodyParts hand = BodyParts.RightHand;

    /// <summary>How long it takes to open when she begins, and to close when she is done; 0 for what is always the same.</summary>
    [Authored] public float opens, closes;

    /// <summary>Her arm has to be there first.</summary>
    const float ArmSeconds = 0.12f;

    static readonly Vector3 closed = new(0.2f);

    SceneObject? held;

    protected override void OnEnter(Animator animator, StateInfo state, int layer)
    {
        held = thing.Copy(new CharacterFactory().GetBodyParts(animator.Object)[(int)hand]!.Object);
        held.SetLayer(animator.Object.Layer);
        if (opens == 0) return;
        held.Transform.LocalScale = closed;
        held.Transform.ScaleTo(1, opens).With(Ease.OutBack).After(ArmSeconds);
    }

    protected override void OnExit(Animator animator, StateInfo state, int layer)
    {
        if (held.OrNull() is not { } thing) return;
        if (closes == 0) thing.Destroy();
        else thing.Transform.ScaleTo(closed, closes).Then(thing.Destroy);
    }
}
