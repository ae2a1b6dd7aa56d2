namespace Kelto;

/// <summary>Settings of the UI.</summary>
public sealed class UIConfig
{
    /// <summary>Narrowest supported aspect ratio of the screen. X is the width and Y the height, for example (4, 3).</summary>
    public Vector2 ScreenMinRatio;

    /// <summary>Widest supported aspect ratio of the screen. X is the width and Y the height.</summary>
    public Vector2 ScreenMaxRatio;

    public AudioClip? ButtonConfirmClickSoundEffect, ButtonCancelClickSoundEffect, ButtonClickSoundEffect;

    /// <summary>Distance from the camera below which a health bar is invisible, in world units.</summary>
    public float HPUIMinBlendDistance = 3;

    /// <summary>Distance from the camera above which a health bar is completely visible, in world units.</summary>
    public float HPUIMaxBlendDistance = 4;

    /// <summary>Distance from the camera at which the health bars have their designed size, in world units. With 0, they always have that size.</summary>
    public float HPUIReferenceDistance = 10;

    public SceneObject? CharacterLevelUpEffect;
}
