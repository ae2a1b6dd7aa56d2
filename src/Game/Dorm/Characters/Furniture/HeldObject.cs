namespace Kelto.DormScene.Items;

/// <summary>Puts an object, such as a book or a cup, into the character's hand during an animation.</summary>
public sealed class HeldObject : StateBehaviour
{
    [Authored] public SceneObject model = null!;
    [Authored] public BodyParts hand = BodyParts.RightHand;

    /// <summary>Time that the object, such as a book, needs to open at the start of the animation, in seconds; 0 for an object that does not open.</summary>
    [Authored] public float opens;

    /// <summary>Time that the object, such as a book, needs to close at the end of the animation, in seconds; 0 for an object that does not close.</summary>
    [Authored] public float closes;

    /// <summary>Time between the start of the animation and the opening of the object, in seconds. The hand needs this time to reach its position.</summary>
    const float OpenDelay = 0.12f;

    static readonly Vector3 closed = new(0.2f);

    SceneObject? heldObject;

    protected override void OnEnter(Animator animator, StateInfo state, int layer)
    {
        heldObject = model.Copy(new CharacterFactory().GetBodyParts(animator.Object)[(int)hand]!.Object);
        heldObject.SetLayer(animator.Object.Layer);
        if (opens == 0) return;
        heldObject.Transform.LocalScale = closed;
        heldObject.Transform.ScaleTo(1, opens).With(Ease.OutBack).After(OpenDelay);
    }

    protected override void OnExit(Animator animator, StateInfo state, int layer)
    {
        if (heldObject.OrNull() is not { } oldObject) return;
        if (closes == 0) oldObject.Destroy();
        else oldObject.Transform.ScaleTo(closed, closes).Then(oldObject.Destroy);
    }
}
