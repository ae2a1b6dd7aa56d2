namespace Baker.Models;

/// <summary>A horizontal slice through the head without hair. All values are in model units.</summary>
/// <param name="Height">Height above the center of the head.</param>
/// <param name="Width">Distance from the middle to the side of the head, at the widest point.</param>
/// <param name="Middle">Position of the widest point along z; the face looks toward +z.</param>
/// <param name="Front">Distance from the widest point to the face.</param>
/// <param name="Back">Distance from the widest point to the back of the head.</param>
readonly record struct HeadSlice(float Height, float Width, float Middle, float Front, float Back)
{
    // Slices that define the shape of the head, from its top to the chin. Heights between them are interpolated. Below the ears, the slices become shorter at
    // the back, where the neck begins.
    static readonly HeadSlice[] all =
    [
        new(0.200f, 0, -0.005f, 0, 0), new(0.190f, 0.062f, -0.006f, 0.062f, 0.066f), new(0.160f, 0.112f, -0.006f, 0.114f, 0.122f),
        new(0.105f, 0.150f, -0.004f, 0.153f, 0.162f), new(0.035f, 0.161f, -0.002f, 0.165f, 0.174f), new(-0.030f, 0.149f, 0, 0.158f, 0.164f),
        new(-0.070f, 0.141f, 0.004f, 0.150f, 0.140f), new(-0.100f, 0.129f, 0.012f, 0.139f, 0.112f), new(-0.125f, 0.108f, 0.023f, 0.124f, 0.080f),
        new(-0.150f, 0.077f, 0.038f, 0.103f, 0.049f), new(-0.169f, 0.047f, 0.057f, 0.075f, 0.033f), new(-0.179f, 0.025f, 0.071f, 0.045f, 0.023f), new(-0.184f, 0, 0.083f, 0, 0),
    ];

    /// <summary>Returns the slice at a height above the center of the head. Between two defined slices, its values are interpolated.</summary>
    public static HeadSlice AtHeight(float height)
    {
        height = Math.Clamp(height, all[^1].Height, all[0].Height);
        var i = Array.FindLastIndex(all, all.Length - 2, slice => slice.Height >= height);
        var (a, b, c, d) = (all[Math.Max(i - 1, 0)], all[i], all[i + 1], all[Math.Min(i + 2, all.Length - 1)]);
        var t = (b.Height - height) / (b.Height - c.Height);
        return new(height, Smooth(slice => slice.Width), Smooth(slice => slice.Middle), Smooth(slice => slice.Front), Smooth(slice => slice.Back));

        float Smooth(Func<HeadSlice, float> of) => Curve.InterpolateUneven(a.Height, b.Height, c.Height, d.Height, of(a), of(b), of(c), of(d), t);
    }

    /// <summary>Returns a point on the edge of the slice, relative to the center of the head.</summary>
    /// <param name="angle">Direction in radians: 0 is the front, π / 2 the character's right.</param>
    /// <param name="scale">Scale of the slice: 1 returns a point on the skin, more a point in front of it.</param>
    public Vector3 PointAt(float angle, float scale = 1)
    {
        var (sin, cos) = MathF.SinCos(angle);
        return new Vector3(sin * Width * scale, Height, cos * (cos > 0 ? Front : Back) * scale + Middle);
    }
}
