namespace Kelto.DormScene;

/// <summary>Shows from where the room is seen and how near, and changes both.</summary>
public sealed class CamUI : Component
{
    [Authored] public Slider sliderFOV = null!;

    /// <summary>The places of the view, and the mark of the one that is taken.</summary>
    [Authored] public RectTransform dotPos0 = null!, dotPos1 = null!, dotPos2 = null!, dotPosCur = null!;

    DormCamera? mainCameraCtrl;

    public void BtnSwitchCamPos() => mainCameraCtrl?.BtnSwitchCamPos();

    public void UpdatePosDot(int index) => dotPosCur.Position = (index switch { 1 => dotPos1, 2 => dotPos2, _ => dotPos0 }).Position;

    /// <summary>To the right it comes nearer.</summary>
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
