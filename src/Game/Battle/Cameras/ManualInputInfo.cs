namespace Kelto.BattleScene;

/// <summary>What the fingers on the screen do to the camera.</summary>
public enum ManualInputInfo
{
    RotateHorizontal, RotateVertical, ZoomIn, ZoomOut, None = 9,
}
