namespace Baker.Portraits;

/// <summary>How a body comes out of the one that all pages draw, which stands upright, is as broad above as below, and has a long neck, a long chest and short legs.</summary>
/// <param name="Chest">How far it is moved to the right, and how much lower its right side is.</param>
/// <param name="Hips">The same of them.</param>
/// <param name="Build">How broad her shoulders and her hips are beside those of others.</param>
/// <param name="Lean">How far she leans to the left from her hips.</param>
sealed record Stance(V Chest, V Hips, V Build, double Lean)
{
    /// <summary>How much longer her legs are than the pages draw them. It is the thighs that grow.</summary>
    public const double Longer = 110;

    /// <summary>Her head stays where it is, so that she can turn it: when she leans, the rest of her stands farther to the right.</summary>
    V Leaning(V point)
    {
        const double neck = 388;
        return new(Math.Tan(Lean * Math.PI / 180) * (Far(neck) - Far(point.Y)), 0);

        static double Far(double y)
        {
            var above = Math.Max(0, 760 - y);
            return above * above / (above + 60);
        }
    }

    /// <summary>Her neck stays, and unless she leans her feet do, too.</summary>
    public V Map(V point)
    {
        var (side, y) = (Math.Clamp((point.X - 517) / 90, -1.5, 1.5), point.Y);
        var (chest, hips) = (1 - Smooth(470, 780), Smooth(470, 780) * (1 - Smooth(860, 1500)));
        // Shoulders, waist and hips, whatever she wears.
        var build = (Build.X - 0.72) * Smooth(380, 440) * (1 - Smooth(445, 570)) + 0.1 * Smooth(430, 540) * (1 - 0.6 * Smooth(560, 640)) * (1 - Smooth(660, 760))
            + (Build.Y - 0.79) * Smooth(690, 800) * (1 - Smooth(900, 1200));
        // Her chest looks where her face does.
        var turned = -18 * Math.Max(0, 1 - side * side) * Smooth(400, 480) * (1 - Smooth(700, 900));
        // Seen a little from the side, it is round before her, her back is hollow, and her waist is slender.
        var round = -15 * Math.Clamp(-side, 0, 1) * Hill(505, 62) + 9 * side * Hill(470, 60) - 9 * side * Hill(625, 70) + 4 * side * Hill(775, 110);
        return point + Leaning(point) + new V(Math.Clamp(point.X - 517, -130, 130) * build + turned + round + 2.2 * (Chest.X * chest * Smooth(370, 480) + Hips.X * hips),
            1.8 * side * (Chest.Y * chest + Hips.Y * hips) + 14 * Math.Min(1, side * side) * chest * Smooth(370, 440) + Longer * Smooth(560, 1160) + 64 * Smooth(700, 1090) * (1 - Smooth(1110, 1530))
            - (22 * Smooth(370, 450) + 32 * Smooth(450, 660)) * (1 - Smooth(800, 1500)));

        double Hill(double top, double wide) => Math.Exp(-Math.Pow((y - top) / wide, 2));

        double Smooth(double from, double to)
        {
            var t = Math.Clamp((y - from) / (to - from), 0, 1);
            return t * t * (3 - 2 * t);
        }
    }
}
