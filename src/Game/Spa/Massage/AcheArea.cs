namespace Kelto.SpaScene;

/// <summary>
/// Area of the body that is massaged. <see cref="None"/> and <see cref="Result"/> only select a camera position. Do not rename the values, because the animator
/// assets contain their names.
/// </summary>
public enum AcheArea
{
    None, Result, Back, Arm, Lag,
}
