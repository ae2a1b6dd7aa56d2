namespace Kelto.SpaScene;

/// <summary>Where one looks, and so what is seen to. Animators are named after them.</summary>
public enum AcheArea
{
    None, Result, Back, Arm, Lag,
}
