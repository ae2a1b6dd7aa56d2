namespace Kelto.BattleScene;

/// <summary>Movement of the camera that the player causes with one or two fingers.</summary>
public enum ManualInputInfo
{
    RotateHorizontal, RotateVertical, ZoomIn, ZoomOut, None = 9,
}
