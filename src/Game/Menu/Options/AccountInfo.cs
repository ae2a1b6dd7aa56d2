namespace Kelto.MainScene;

/// <summary>Shows whether an account of another service, such as Google, is bound to the player's account. Its button binds one.</summary>
public sealed class AccountInfo : Component
{
    [Authored] public Text infoText = null!;
    [Authored] public SceneObject getImage = null!;
    [Authored] public PublicButton bindingBtn = null!;

    public void SetData(string info, bool isBinding, Action bindingAction)
    {
        infoText.Value = info;
        getImage.ActiveSelf = isBinding;
        bindingBtn.SetBtnText(isBinding ? "已綁" : "綁定");
        bindingBtn.SetBtnListener(bindingAction);
    }
}
