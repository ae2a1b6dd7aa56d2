namespace Kelto.BattleScene;

/// <summary>The camera movement that the player causes by touch.</summary>
public enum ManualInputInfo
{
    RotateHorizontal, RotateVertical, ZoomIn, ZoomOut, None = 9,
}
