namespace Kelto.DormScene;

/// <summary>The name of the room, and the ways on.</summary>
[Unbuilt]
public sealed class BaseUI : UIView<BaseUIControl>
{
    [Authored] public Button backButton = null!, setFurnitureButton = null!;
    [Authored] public Text dormNameText = null!;

    static DormManager Rooms => DormManager.GetInstance()!;

    public override void Initialize(SceneObject? setRootUI, BaseUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        backButton.Clicked = static () => Rooms.ReturnToMainScene();
        setFurnitureButton.Clicked = static () => Rooms.setFurnitureUI.ShowUI(null);
    }

    public override void Show(bool FadeIn, float duration = alphaSpeed)
    {
        base.Show(FadeIn, duration);
        dormNameText.Value = Rooms.CurrentDorm.dormName ?? "";
    }
}
