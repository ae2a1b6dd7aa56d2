namespace Kelto;

/// <summary>Animation event that changes the facial expression.</summary>
public sealed class FaceKey : AnimatorStateKey
{
    [Authored] public FaceExpressionBattle faceExpression;
}
