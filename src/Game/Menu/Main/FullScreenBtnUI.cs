namespace Kelto.MainScene;

/// <summary>Catches a tap anywhere on the screen.</summary>
public sealed class FullScreenBtnUI : UIView<TopMainUIControl>
{
    Button button => field ??= rootUI.Get<Button>()!;

    public override void Initialize(SceneObject? setRootUI, TopMainUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        Hide(false);
    }

    public void AddListener(Action action) => button.Clicked = action;
}
