namespace RTE.CharacterEditor;

/// <summary>Shows a model in its bind pose, without animation, and can restore its animator controller.</summary>
public sealed class BindPose
{
    AnimatorController? runtimeAnimatorController;

    public void Show(CharacterModel? model, bool isOn)
    {
        if (model?.Animator is not { } animator) return;
        if (isOn) (runtimeAnimatorController, animator.Controller) = (animator.Controller, null);
        else animator.Controller ??= runtimeAnimatorController;
    }
}
