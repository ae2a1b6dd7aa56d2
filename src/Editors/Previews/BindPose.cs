namespace RTE.CharacterEditor;

/// <summary>Shows a model as it was made, without any movement, and gives its movements back to it.</summary>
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
