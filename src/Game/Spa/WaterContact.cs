namespace Kelto.SpaScene;

/// <summary>Adds ripples and a reflection around a character in the pool while the component is enabled.</summary>
public sealed class WaterContact : Component
{
    /// <summary>Maximum number of characters that the water shader supports.</summary>
    const int MaxCharacters = 8;

    static readonly List<WaterContact> all = [];

    /// <summary>Half the width of the body at the water surface, in world units.</summary>
    [Authored] public float width = 0.2f;

    [Authored] public Color color = new(0.86f, 0.79f, 0.80f, 1);

    /// <summary>Ripples around the body.</summary>
    [Authored] public SceneObject ripples = null!;

    static WaterContact() => Loop.Restarted += all.Clear;

    protected override void OnEnabled()
    {
        all.Add(this);
        ripples.ActiveSelf = true;
        UpdateWater();
    }

    protected override void OnDisabled()
    {
        all.Remove(this);
        ripples.ActiveSelf = false;
        UpdateWater();
    }

    static void UpdateWater()
    {
        var (positions, colors) = (new float[MaxCharacters * 4], new float[MaxCharacters * 4]);
        foreach (var (number, bather) in all.Take(MaxCharacters).Index())
        {
            var position = bather.Transform.Position;
            new Vector4(position.X, position.Z, bather.width, 0).CopyTo(positions, number * 4);
            new Vector4(bather.color.R, bather.color.G, bather.color.B, 1).CopyTo(colors, number * 4);
        }
        Material.Globals.Set("_Bathers", positions);
        Material.Globals.Set("_BatherColors", colors);
    }
}
