namespace Kelto;

/// <summary>Settings of the UI.</summary>
public sealed class UIConfig
{
    /// <summary>Narrowest and widest supported aspect ratio of the screen. X is the width and Y the height, for example (16, 9).</summary>
    public Vector2 ScreenMinRatio, ScreenMaxRatio;

    public AudioClip? ButtonConfirmClickSoundEffect, ButtonCancelClickSoundEffect, ButtonClickSoundEffect;

    /// <summary>Distances from the camera between which the health bars fade in, in world units.</summary>
    public float HPUIMinBlendDistance = 3, HPUIMaxBlendDistance = 4;

    /// <summary>Distance from the camera at which the health bars have their designed size, in world units. With 0, they always have that size.</summary>
    public float HPUIReferenceDistance = 10;

    public SceneObject? CharacterLevelUpEffect;
}
