namespace Baker.Portraits;

/// <summary>
/// Posture and proportions of a character. All definition files contain the same upright body, and this record moves its points. It also shortens the neck and
/// the chest and lengthens the legs.
/// </summary>
/// <param name="Chest">
/// How the chest differs from an upright posture: x moves it toward the right side of the drawing, y lowers its right side. A value of 1 is about 2 drawing
/// units.
/// </param>
/// <param name="Hips">
/// How the hips differ from an upright posture: x moves them toward the right side of the drawing, y lowers their right side. A value of 1 is about 2 drawing
/// units.
/// </param>
/// <param name="Build">Width of the shoulders (x) and of the hips (y) compared to other characters; 1 is average.</param>
/// <param name="Lean">How far the body above the hips leans toward the left side of the drawing, in degrees.</param>
sealed record Posture(V Chest, V Hips, V Build, double Lean)
{
    /// <summary>Additional length of the thighs, in drawing units.</summary>
    public const double LegExtension = 110;

    /// <summary>
    /// Returns how far a point moves because the body leans. The head keeps its position, so the rest of the body moves to the right instead.
    /// </summary>
    V LeanOffset(V point)
    {
        const double neck = 388;
        return new(Math.Tan(Lean * Math.PI / 180) * (Far(neck) - Far(point.Y)), 0);

        static double Far(double y)
        {
            var above = Math.Max(0, 760 - y);
            return above * above / (above + 60);
        }
    }

    /// <summary>Returns the position of a point in this posture. The neck doesn't move; the feet move only if the body leans.</summary>
    public V Map(V point)
    {
        var (side, y) = (Math.Clamp((point.X - 517) / 90, -1.5, 1.5), point.Y);
        var (chest, hips) = (1 - Smooth(470, 780), Smooth(470, 780) * (1 - Smooth(860, 1500)));
        // Change the width of the shoulders, the waist and the hips.
        var build = (Build.X - 0.72) * Smooth(380, 440) * (1 - Smooth(445, 570)) + 0.1 * Smooth(430, 540) * (1 - 0.6 * Smooth(560, 640)) * (1 - Smooth(660, 760))
            + (Build.Y - 0.79) * Smooth(690, 800) * (1 - Smooth(900, 1200));
        // Turn the chest in the direction in which the face looks.
        var turned = -18 * Math.Max(0, 1 - side * side) * Smooth(400, 480) * (1 - Smooth(700, 900));
        // Show the body slightly from the side: the front is round, the back curves inward, and the waist is slim.
        var round = -15 * Math.Clamp(-side, 0, 1) * Hill(505, 62) + 9 * side * Hill(470, 60) - 9 * side * Hill(625, 70) + 4 * side * Hill(775, 110);
        return point + LeanOffset(point) + new V(Math.Clamp(point.X - 517, -130, 130) * build + turned + round + 2.2 * (Chest.X * chest * Smooth(370, 480) + Hips.X * hips),
            1.8 * side * (Chest.Y * chest + Hips.Y * hips) + 14 * Math.Min(1, side * side) * chest * Smooth(370, 440) + LegExtension * Smooth(560, 1160) + 64 * Smooth(700,
                1090) * (1 - Smooth(1110, 1530))
            - (22 * Smooth(370, 450) + 32 * Smooth(450, 660)) * (1 - Smooth(800, 1500)));

        double Hill(double top, double wide) => Math.Exp(-Math.Pow((y - top) / wide, 2));

        double Smooth(double from, double to)
        {
            var t = Math.Clamp((y - from) / (to - from), 0, 1);
            return t * t * (3 - 2 * t);
        }
    }
}
