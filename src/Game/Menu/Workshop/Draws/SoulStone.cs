namespace Kelto.MainScene;

/// <summary>The soul stone in the animation that follows a workshop draw, with the approaching units. Its animation clips control the timing.</summary>
public sealed class SoulStone : Component
{
    const float JoltSeconds = 0.2f, JoltUnits = 12;

    [Authored] public Color light;

    /// <summary>Images that are tinted with the colour <c>light</c>.</summary>
    [Authored] public Image[] tintedImages = null!;

    /// <summary>Figures of the approaching units, from the farthest to the nearest.</summary>
    [Authored] public SceneObject[] approachingUnits = null!;

    /// <summary>Sound waves that spread over the road. They are hidden if the player has switched off screen shake.</summary>
    [Authored] public SceneObject soundWaves = null!;
    [Authored] public Transform view = null!;

    static bool IsShaking => ConfigTools.UserConfig!.optionSetting.IsShakeEffect;

    /// <summary>Prepares the animation for this number of drawn units.</summary>
    public void Prepare(int count)
    {
        foreach (var (i, unit) in approachingUnits.Index()) unit.ActiveSelf = i >= approachingUnits.Length - count;
        soundWaves.ActiveSelf = IsShaking;
        foreach (var image in tintedImages) image.Color = light;
    }

    // Shakes the view. Animation events call this method.

    public void Jolt()
    {
        if (IsShaking) view.Shake(JoltSeconds, new Vector3(0, JoltUnits, 0));
    }
}
