namespace Kelto.DormScene;

/// <summary>Shows and changes the camera position and the zoom of the room.</summary>
public sealed class CamUI : Component
{
    [Authored] public Slider sliderFOV = null!;

    /// <summary>Dots for the three camera positions.</summary>
    [Authored] public RectTransform dotPos0 = null!, dotPos1 = null!, dotPos2 = null!;

    /// <summary>Mark on the dot of the current camera position.</summary>
    [Authored] public RectTransform dotPosCur = null!;

    DormCamera? mainCameraCtrl;

    public void BtnSwitchCamPos() => mainCameraCtrl?.BtnSwitchCamPos();

    public void UpdatePosDot(int index) => dotPosCur.Position = (index switch { 1 => dotPos1, 2 => dotPos2, _ => dotPos0 }).Position;

    /// <summary>Changes the zoom when the player moves the slider. The right end of the slider is the closest view.</summary>
    public void SliderCamFOV() => mainCameraCtrl?.curFovRatio = sliderFOV.Value;

    protected override void OnUpdate()
    {
        if (mainCameraCtrl is null)
        {
            mainCameraCtrl = Core.GetSystem<DormCamera>();
            mainCameraCtrl?.InitCamUI(this);
        }
        else sliderFOV.SetQuietly(mainCameraCtrl.curFovRatio);
    }
}
