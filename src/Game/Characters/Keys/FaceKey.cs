namespace Kelto;

/// <summary>Event in an animation that changes the character's facial expression.</summary>
public sealed class FaceKey : AnimatorStateKey
{
    [Authored] public FaceExpressionBattle faceExpression;
}
