/*
 * Drapes a folded shell round the body from yaw 118 to 402, then lays stripes and a row of small
 * boxes on it. Stripes and boxes take their places from the same smoothed rings and pass through
 * the same Fold and Hang as the cloth, so a change to any of these moves them together. Shares run
 * from 0 at the neck to 1 at the hem.
 */
namespace Baker.Figures;

/// <summary>A round cloak over both shoulders and the left arm, longer behind, with a woven band.</summary>
sealed class Cloak : Part
{
    public Vector3 Color { get; set; } = new(0.75f, 0.54f, 0.30f);
    public Vector3 Band { get; set; } = new(0.40f, 0.23f, 0.18f);
    public Vector3 Lining { get; set; } = new(0.48f, 0.31f, 0.24f);
    public float Hem { get; set; } = 0.44f;

    public override void Build(Figure figure)
    {
        var (chest, cape, arm) = (figure.Skeleton["Chest"], figure.Skeleton["Cape"], figure.Skeleton["UpperArm_L"]);
        Hold Hang(Vector3 point)
        {
            var down = Curve.Step(1.03f, 0.82f, point.Y);
            var left = Curve.Step(-0.04f, -0.17f, point.X) * down * 0.55f;
            var behind = Curve.Step(0.02f, -0.10f, point.Z) * down * (1 - left) * 0.8f;
            // The three weights add up to 1. Low down, far left and far behind, left is 0.55,
            // behind is 0.45 * 0.8 = 0.36, and 0.09 remains for the chest.
            return new Hold(chest, 1 - left - behind, arm, left, cape, behind);
        }
        Ring[] rings =
        [
            new(0, 1.090f, -0.008f, 0.070f, 0.066f), new(-0.004f, 1.040f, -0.006f, 0.160f, 0.100f), new(-0.010f, 0.950f, 0, 0.196f, 0.132f),
            new(-0.015f, 0.760f, 0, 0.222f, 0.170f), new(-0.020f, Hem, -0.004f, 0.262f, 0.220f),
        ];
        var mesh = figure.Use(Color, Matter.Cloth, Hang);
        // Open over her right arm, so that it is free.
        mesh.Shell(118, 402, 60, 5, rings, 0.012f, Fold, Shade, Lining);
        BuildStripe(0.70f, 0.86f, Band, 0.004f);
        BuildStripe(0.685f, 0.70f, figure.Sheet.Trim, 0.005f);
        BuildStripe(0.86f, 0.875f, figure.Sheet.Trim, 0.005f);
        BuildStripe(0.985f, 1.005f, figure.Sheet.Trim, 0.006f);

        var path = Ring.Smooth(rings, 10);
        figure.Use(new Vector3(0.96f, 0.90f, 0.74f), Matter.Cloth, Hang, 0);
        for (var yaw = 126; yaw < 398; yaw += 9)
        {
            // Share 0.78 is the middle of the band from 0.70 to 0.86; Fold below gets the same
            // share, so that the boxes ride on its folds.
            var ring = path[(int)(0.78f * (path.Length - 1))];
            var (sin, cos) = MathF.SinCos(Curve.Radians(yaw));
            var place = Fold(Curve.Radians(yaw), 0.78f, ring.Center + new Vector3(sin * (ring.Width + 0.010f), 0, cos * (ring.Depth + 0.010f)));
            // Turn first, then move: the other way round, the turn would swing the box about the
            // origin, away from its place.
            mesh.Place = Matrix4x4.CreateRotationY(Curve.Radians(yaw)) * Matrix4x4.CreateTranslation(place);
            mesh.Box(default, new Vector3(0.010f, 0.013f, 0.004f), 0.003f);
        }
        mesh.Place = Matrix4x4.Identity;

        void BuildStripe(float from, float until, Vector3 color, float proud)
        {
            var all = Ring.Smooth(rings, 10);
            var stripe = Enumerable.Range(0, 4).Select(i => float.Lerp(from, until, i / 3f))
                .Select(share => all[Math.Clamp((int)MathF.Round(share * (all.Length - 1)), 0, all.Length - 1)] is var ring && share <= 1
                    ? At(all, share).Wider(proud) : ring.Wider(proud)).ToArray();
            // The stripe's share is mapped back to the cloak's, so that folds and shade match the
            // cloth beneath.
            figure.Use(color, Matter.Cloth, Hang, 0.3f).Shell(117.5f, 402.5f, 60, 1, stripe, proud + 0.003f, (angle, share, point) => Fold(angle, float.Lerp(from, until, share), point), (angle, share) => Shade(angle, float.Lerp(from, until, share)));
        }

        static Ring At(Ring[] all, float share)
        {
            var place = share * (all.Length - 1);
            var (a, b) = (all[(int)place], all[Math.Min((int)place + 1, all.Length - 1)]);
            var t = place - (int)place;
            return new Ring(Vector3.Lerp(a.Center, b.Center, t), float.Lerp(a.Width, b.Width, t), float.Lerp(a.Depth, b.Depth, t));
        }

        static float Shade(float angle, float share) => 1 - 0.25f * Curve.Step(0.25f, 0.95f, 0.5f - Curve.Fold(angle * 8) * 0.5f) * Curve.Step(0.2f, 0.7f, share);

        static Vector3 Fold(float angle, float share, Vector3 point)
        {
            var swell = 1 + Curve.Fold(angle * 8) * 0.05f * Curve.Step(0.2f, 1, share);
            // The hem tilts: at yaw 270, over her left arm, the sine is -1 and lifts it by 0.04,
            // from 0.44 to 0.48.
            return new Vector3(point.X * swell, point.Y - 0.04f * share * MathF.Sin(angle), point.Z * swell);
        }
    }
}
