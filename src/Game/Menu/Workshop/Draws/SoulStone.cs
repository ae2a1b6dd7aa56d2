namespace Kelto.MainScene;

/// <summary>The stone on the anvil, what is forged of it, and those who hear that. Its clips say what happens when.</summary>
public sealed class SoulStone : Component
{
    const float JoltSeconds = 0.2f, JoltUnits = 12;

    [Authored] public Color light;

    /// <summary>What shines in that light.</summary>
    [Authored] public Image[] lit = null!;

    /// <summary>From the farthest to the nearest.</summary>
    [Authored] public SceneObject[] comers = null!;

    /// <summary>What runs out over the road with the song of the sword.</summary>
    [Authored] public SceneObject rings = null!;
    [Authored] public Transform view = null!;

    static bool IsShaking => ConfigTools.UserConfig!.optionSetting.IsShakeEffect;

    /// <summary>As many answer as will come.</summary>
    public void Expect(int count)
    {
        foreach (var (i, comer) in comers.Index()) comer.ActiveSelf = i >= comers.Length - count;
        rings.ActiveSelf = IsShaking;
        foreach (var image in lit) image.Color = light;
    }

    // What the clips call.

    public void Jolt()
    {
        if (IsShaking) view.Shake(JoltSeconds, new Vector3(0, JoltUnits, 0));
    }
}
