namespace Kelto;

/// <summary>Changes her face.</summary>
public sealed class FaceKey : AnimatorStateKey
{
    [Authored] public FaceExpressionBattle faceExpression;
}
