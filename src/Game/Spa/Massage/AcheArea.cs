namespace Kelto.SpaScene;

/// <summary>
/// Area of the body that is massaged. <see cref="None"/> and <see cref="Result"/> only select a camera position. The animator assets contain these names.
/// </summary>
public enum AcheArea
{
    None, Result, Back, Arm, Lag,
}
