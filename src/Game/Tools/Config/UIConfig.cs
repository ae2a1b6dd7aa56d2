namespace Kelto;

/// <summary>Settings of the interface.</summary>
public sealed class UIConfig
{
    /// <summary>The narrowest and the widest screen that the game fills, as width and height.</summary>
    public Vector2 ScreenMinRatio, ScreenMaxRatio;

    public AudioClip? ButtonConfirmClickSoundEffect, ButtonCancelClickSoundEffect, ButtonClickSoundEffect;

    /// <summary>The distances to the camera between which the bars over the units fade in.</summary>
    public float HPUIMinBlendDistance = 3, HPUIMaxBlendDistance = 4;

    /// <summary>So far from the camera those bars are as large as they were drawn; with 0 they are that everywhere.</summary>
    public float HPUIReferenceDistance = 10;

    public SceneObject? CharacterLevelUpEffect;
}
