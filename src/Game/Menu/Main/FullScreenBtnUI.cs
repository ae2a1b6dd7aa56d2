namespace Kelto.MainScene;

/// <summary>An invisible button that covers the whole screen, so that the player can tap anywhere.</summary>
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
