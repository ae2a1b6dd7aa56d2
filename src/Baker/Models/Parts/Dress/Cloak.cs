namespace Baker.Models;

/// <summary>A round cloak with a woven band. It is short over chest and arms, so that the hands are free, and long at the back.</summary>
sealed class Cloak : Part
{
    const float neck = 1.09f;

    public Vector3 Color { get; set; } = new(0.75f, 0.54f, 0.30f);
    public Vector3 Band { get; set; } = new(0.40f, 0.23f, 0.18f);
    public Vector3 Lining { get; set; } = new(0.48f, 0.31f, 0.24f);

    /// <summary>Height of the hem above the ground, at the back, in model units.</summary>
    public float Hem { get; set; } = 0.36f;

    public override void Build(CharacterBuilder character)
    {
        var (chest, cape, left, right) = (character.Skeleton["Chest"], character.Skeleton["Cape"], character.Skeleton["UpperArm_L"], character.Skeleton["UpperArm_R"]);
        SkinWeights Hang(Vector3 point)
        {
            var arm = Curve.Step(0.10f, 0.20f, MathF.Abs(point.X)) * Curve.Step(-0.14f, -0.04f, point.Z) * 0.55f;
            var behind = Curve.Step(0.02f, -0.10f, point.Z) * Curve.Step(1.03f, 0.82f, point.Y) * (1 - arm);
            return new SkinWeights(chest, 1 - arm - behind, point.X < 0 ? left : right, arm, cape, behind);
        }
        Ring[] rings =
        [
            new(0, neck, -0.008f, 0.070f, 0.066f), new(0, 1.046f, -0.006f, 0.166f, 0.104f), new(0, 0.960f, -0.002f, 0.212f, 0.130f),
            new(0, 0.760f, -0.006f, 0.232f, 0.158f), new(0, Hem, -0.020f, 0.236f, 0.206f),
        ];
        var mesh = character.SetMaterial(Color, Matter.Cloth, Hang);
        mesh.Brush = mesh.Brush with { Strokes = Strokes.Drape, Spread = 3 };
        mesh.Shell(0, 360, 72, 5, rings, 0.007f, Drape, Shade, Lining);
        var path = Ring.Smooth(rings, 10);
        Stripe(0.68f, 0.84f, Band, 0.004f);
        Stripe(0.665f, 0.68f, character.Parameters.Trim, 0.005f);
        Stripe(0.84f, 0.855f, character.Parameters.Trim, 0.005f);
        Stripe(0.985f, 1, character.Parameters.Trim, 0.006f);

        character.SetMaterial(new Vector3(0.96f, 0.90f, 0.74f), Matter.Cloth, Hang, 0);
        for (var yaw = 0; yaw < 360; yaw += 9)
        {
            var ring = At(0.76f).Wider(0.011f);
            var (sin, cos) = MathF.SinCos(Curve.Radians(yaw));
            mesh.Transform = Matrix4x4.CreateRotationY(Curve.Radians(yaw))
                * Matrix4x4.CreateTranslation(Drape(Curve.Radians(yaw), 0.76f, ring.Center + new Vector3(sin * ring.Width, 0, cos * ring.Depth)));
            mesh.Box(default, new Vector3(0.010f, 0.011f, 0.004f), 0.003f);
        }
        mesh.Transform = Matrix4x4.Identity;

        void Stripe(float from, float until, Vector3 color, float proud)
            => character.SetMaterial(color, Matter.Cloth, Hang, 0.3f).Shell(0, 360, 72, 1, [At(from).Wider(proud), At((from + until) / 2).Wider(proud), At(until).Wider(proud)], proud + 0.003f,
                (angle, fraction, point) => Drape(angle, float.Lerp(from, until, fraction), point), (angle, fraction) => Shade(angle, float.Lerp(from, until, fraction)));

        Ring At(float fraction) => Ring.Interpolate(path, fraction);
    }

    static float Shade(float angle, float fraction) => 1 - 0.34f * Curve.Step(0.25f, 0.95f, 0.5f - Fold(angle) * 0.5f) * Curve.Step(0.15f, 0.6f, fraction);

    /// <summary>Returns the height of the folds at an angle (radians). The folds are uneven, because the cloak lies on shoulders and arms.</summary>
    static float Fold(float angle) => Curve.FoldHeight(angle * 8 + 0.7f * MathF.Sin(angle * 2) + 0.5f * MathF.Sin(angle * 3 + 1));

    static Vector3 Drape(float angle, float fraction, Vector3 point)
    {
        var swell = 1 + Fold(angle) * (0.095f - 0.060f * MathF.Pow(MathF.Sin(angle), 2)) * Curve.Step(0.2f, 1, fraction);
        // The front is shorter than the back. At the front, the hem is pointed; over the arms, it is shortest.
        var length = float.Lerp(0.42f + 0.11f * Curve.Step(0.45f, 1, MathF.Cos(angle)), 1, Curve.Step(-0.1f, -0.9f, MathF.Cos(angle)));
        return new Vector3(point.X * swell, neck + (point.Y - neck) * length, point.Z * swell);
    }
}
