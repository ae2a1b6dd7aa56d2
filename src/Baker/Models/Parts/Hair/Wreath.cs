namespace Baker.Models;

/// <summary>A braid around the head, like a wreath, with a knot at the back of the neck.</summary>
sealed class Wreath : Part
{
    public override bool IsInEveryOutfit => true;

    public override void Build(CharacterBuilder character)
    {
        var mesh = character.SetMaterial(character.Parameters.Hair, Matter.Hair, "Head");
        AddBraid(character, 8, t =>
        {
            // The braid goes over the top of the head and down behind the ears. Its ends meet at the back of the neck.
            var (sin, cos) = MathF.SinCos((t * 2 - 1) * MathF.PI);
            var outward = cos > 0 ? new Vector3(sin, cos * 0.995f, cos * 0.06f) : new Vector3(sin, cos * 0.60f, cos * 0.80f);
            var onTop = Curve.Step(0, 0.5f, cos);
            return (CharacterBuilder.PointOnHead(MathF.Atan2(outward.X, outward.Z) * 180 / MathF.PI, outward.Y * 0.1985f, 0.026f + 0.026f * onTop),
                Vector3.Normalize(new Vector3(0, 1 - 0.9f * onTop, -1)), outward);
        }, t => 0.034f + 0.006f * Curve.Step(0, 0.5f, -MathF.Cos(t * MathF.Tau)));
        mesh.Ball(CharacterBuilder.PointOnHead(180, -0.095f, 0.035f), new Vector3(0.085f, 0.062f, 0.055f), 14, direction => direction * (1 + 0.05f * MathF.Sin(direction.X * 14)));
        if (character.Detail < 1) return;
        // Hair that is too short for the braid curls at the back of the neck.
        foreach (var (yaw, end, curl) in ((float, float, float)[])[(112, 1.165f, 9), (134, 1.130f, -10), (152, 1.150f, 8), (171, 1.120f, -9), (192, 1.145f, 8), (214, 1.125f, 10), (236, 1.155f, -8)])
            mesh.Loft(5, 3, Vector3.UnitX,
                [
                    new(CharacterBuilder.PointOnHead(yaw, -0.085f, 0.020f), 0.010f, 0.005f), new(CharacterBuilder.PointOnNeck(yaw + curl, float.Lerp(1.26f, end, 0.4f), 0.014f), 0.009f, 0.004f),
                    new(CharacterBuilder.PointOnNeck(yaw + curl * 0.6f, float.Lerp(1.26f, end, 0.75f), 0.018f), 0.006f, 0.003f),
                        new(CharacterBuilder.PointOnNeck(yaw - curl, end, 0.022f), 0.001f, 0.001f),
                ], 0, 0);
    }
}
