using Baker.Figures;

namespace Baker.Paintings;

/// <summary>One layer of a painting. Its properties are the attributes of its element.</summary>
abstract class Coat
{
    public Vector3 Color { get; set; }

    /// <summary>How much of what lies below it covers.</summary>
    public float Opacity { get; set; } = 1;

    /// <summary>Another number, another throw of the dice.</summary>
    public int Seed { get; set; }

    /// <summary>From where to where it lies, away from the middle; it fades at both ends over the third number.</summary>
    public float[] Within { get; set; } = [0, 1000, 1];

    public abstract void Paint(Sheet sheet);

    protected float Reach(Vector2 place)
    {
        var (far, fade) = (place.Length(), Within.Length > 2 ? Within[2] : 1);
        return (Within[0] <= 0 ? 1 : Curve.Step(Within[0] - fade / 2, Within[0] + fade / 2, far)) * Curve.Step(Within[1] + fade / 2, Within[1] - fade / 2, far);
    }
}
