namespace Kelto.MainScene;

/// <summary>The soul stone of the draw animation, with the approaching units. Its animation clips control the timing.</summary>
public sealed class SoulStone : Component
{
    const float JoltSeconds = 0.2f, JoltUnits = 12;

    [Authored] public Color light;

    /// <summary>Images that are tinted with the colour <c>light</c>.</summary>
    [Authored] public Image[] lit = null!;

    /// <summary>Figures of the approaching units, from the farthest to the nearest.</summary>
    [Authored] public SceneObject[] comers = null!;

    /// <summary>Sound waves that spread over the road. They are hidden if the player has switched off screen shake.</summary>
    [Authored] public SceneObject rings = null!;
    [Authored] public Transform view = null!;

    static bool IsShaking => ConfigTools.UserConfig!.optionSetting.IsShakeEffect;

    /// <summary>Prepares the animation for this number of drawn units.</summary>
    public void Prepare(int count)
    {
        foreach (var (i, unit) in comers.Index()) unit.ActiveSelf = i >= comers.Length - count;
        rings.ActiveSelf = IsShaking;
        foreach (var image in lit) image.Color = light;
    }

    // Shakes the view. Animation events call this method.

    public void Jolt()
    {
        if (IsShaking) view.Shake(JoltSeconds, new Vector3(0, JoltUnits, 0));
    }
}
