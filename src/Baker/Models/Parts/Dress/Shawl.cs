namespace Baker.Models;

/// <summary>A long silk ribbon behind the back and over both arms. Its ends hang down beside the body.</summary>
sealed class Shawl : Part
{
    const float Length = 0.52f;
    static readonly Vector3 silk = new(1, 0.94f, 0.80f);

    public override void Build(CharacterBuilder character)
    {
        var (chest, left, right) = (character.Skeleton["Chest"], character.Skeleton["UpperArm_L"], character.Skeleton["UpperArm_R"]);
        var mesh = character.SetMaterial(silk, Matter.Cloth, point => point.X < 0
            ? SkinWeights.Blend(chest, left, Curve.Step(-0.10f, -0.19f, point.X)) : SkinWeights.Blend(chest, right, Curve.Step(0.10f, 0.19f, point.X)), 0.6f);
        mesh.Brush = mesh.Brush with { Strokes = Strokes.Drape, Spread = 1 };
        var (l, r) = (character.PointOnArm(-1, 0.61f), character.PointOnArm(1, 0.56f));
        mesh.Loft(10, 6, Vector3.UnitY,
            [
                new(l + new Vector3(-0.010f, -0.010f, -0.052f), 0.034f, 0.010f), new(new Vector3(-0.13f, 0.80f, -0.175f), 0.044f, 0.010f),
                    new(new Vector3(0, 0.755f, -0.205f), 0.050f, 0.010f),
                new(new Vector3(0.13f, 0.80f, -0.175f), 0.044f, 0.010f), new(r + new Vector3(0.010f, -0.010f, -0.052f), 0.034f, 0.010f),
            ], 0.4f, 0.4f);
        var hips = character.Skeleton["Hips"];
        foreach (var side in CharacterBuilder.Sides)
        {
            var arm = character.PointOnArm(side, 0.61f);
            var upperArm = side > 0 ? right : left;
            mesh.WeightsAt = point => SkinWeights.Blend(upperArm, hips, Curve.Step(arm.Y + 0.02f, arm.Y - Length * 0.7f, point.Y));
            // The ribbon goes over the arm from behind, and then down its outer side in a slow wave.
            AddRibbon(mesh, new Vector3(side * -0.7f, 0, 0.7f),
                [
                    new(arm + new Vector3(side * -0.050f, 0.015f, -0.030f), 0.036f, 0.008f), new(arm + new Vector3(side * 0.006f, 0.066f, 0), 0.048f, 0.009f),
                    new(arm + new Vector3(side * 0.072f, -0.010f, 0.012f), 0.040f, 0.016f), new(arm + new Vector3(side * 0.076f, -Length * 0.30f, 0.020f), 0.036f, 0.018f),
                    new(arm + new Vector3(side * 0.086f, -Length * 0.65f, 0.008f), 0.044f, 0.016f),
                    new(arm + new Vector3(side * 0.082f, -Length, 0.018f), 0.052f, 0.010f),
                ]);
            mesh.RoundNormals(new Vector3(0, arm.Y - Length / 2, -0.6f), _ => 0.6f);
        }
    }
}
