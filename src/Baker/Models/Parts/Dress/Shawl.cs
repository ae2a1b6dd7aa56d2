namespace Baker.Models;

/// <summary>A long silk ribbon behind the back and over both arms. Its ends hang down beside the body.</summary>
sealed class Shawl : Part
{
    /// <summary>Length of the hanging ends, in model units.</summary>
    const float Length = 0.42f;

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
        foreach (var side in CharacterBuilder.Sides)
        {
            var arm = character.PointOnArm(side, 0.61f);
            var forearm = character.Skeleton[side > 0 ? "LowerArm_R" : "LowerArm_L"];
            var (upper, lower) = AddJoints(character.Skeleton, side, Hanging(0).Center, Hanging(0.45f).Center, Hanging(1).Center);
            mesh.WeightsAt = point => point.Y > arm.Y - 0.08f
                ? SkinWeights.Blend(forearm, upper, Curve.Step(arm.Y + 0.04f, arm.Y - 0.04f, point.Y))
                : SkinWeights.Blend(upper, lower, Curve.Step(arm.Y - Length * 0.25f, arm.Y - Length * 0.65f, point.Y));
            // The ribbon goes over the arm from behind, and then down its outer side in waves.
            AddRibbon(mesh, new Vector3(side * -0.7f, 0, 0.7f),
                [
                    new(arm + new Vector3(side * -0.050f, 0.015f, -0.030f), 0.036f, 0.006f), new(arm + new Vector3(side * 0.006f, 0.066f, 0), 0.046f, 0.006f),
                    .. Enumerable.Range(0, 10).Select(i => Hanging(i / 9f)),
                ]);
            mesh.RoundNormals(new Vector3(0, arm.Y - Length / 2, -0.6f), _ => 0.35f);

            Ring Hanging(float fraction)
            {
                var wave = 0.020f * MathF.Sin(fraction * 8);
                return new Ring(arm + new Vector3(side * (0.072f + wave), -Length * fraction, 0.014f + wave), 0.036f + 0.018f * fraction, 0.005f);
            }
        }
    }

    /// <summary>Adds two joints to the skeleton that let an end of the ribbon swing and hang down in every pose of the arm.</summary>
    static (int Upper, int Lower) AddJoints(Skeleton skeleton, int side, Vector3 top, Vector3 middle, Vector3 end)
    {
        var (arm, upper, lower) = side > 0 ? ("LowerArm_R", "Ribbon_R", "RibbonEnd_R") : ("LowerArm_L", "Ribbon_L", "RibbonEnd_L");
        // All levels of detail share the skeleton.
        if (!skeleton.Joints.Any(joint => joint.Name == upper))
        {
            skeleton.InsertBeforeMarkers(upper, arm, top);
            skeleton.InsertBeforeMarkers(lower, upper, middle);
            skeleton.SpringBones.Add(new Skeleton.SpringBone(skeleton[upper], 0.92f, end));
        }
        return (skeleton[upper], skeleton[lower]);
    }
}
