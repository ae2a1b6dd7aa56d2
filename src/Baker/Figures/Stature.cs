namespace Baker.Figures;

/// <summary>
/// A figure's own measures. They move the joints that all share, and with them whatever hangs there, so hair, dress and gear are made for everybody and fit her.
/// </summary>
sealed class Stature
{
    readonly FigureSheet sheet;
    readonly Skeleton shared;
    readonly Vector3[] places;
    readonly Vector3[] sizes;
    readonly int head;

    public Stature(FigureSheet sheet, Skeleton shared)
    {
        (this.sheet, this.shared, head) = (sheet, shared, shared["Head"]);
        sizes = [.. shared.Joints.Select(joint => SizeOf(joint.Name))];
        places = new Vector3[sizes.Length];
        // Longer legs lift all that stands on them; the soles stay on the ground.
        var longer = (shared.Place("Thigh_L").Y - shared.Place("Foot_L").Y) * (sheet.Legs - 1);
        for (var i = 0; i < places.Length; i++)
        {
            var joint = shared.Joints[i];
            places[i] = joint.Parent >= 0 ? Move(joint.Parent, joint.Place) : joint.Name == "Hips" ? joint.Place + new Vector3(0, longer, 0) : joint.Place;
        }
    }

    /// <summary>Where her joints are.</summary>
    public Skeleton Joints => shared.Moved(Move);

    /// <summary>Where a point is on her that hangs on those joints.</summary>
    public Vector3 Fit(Vector3 point, Hold hold)
    {
        var place = Move(hold.A, point) * (1 - hold.ShareB - hold.ShareC - hold.ShareD);
        if (hold.ShareB > 0) place += Move(hold.B, point) * hold.ShareB;
        if (hold.ShareC > 0) place += Move(hold.C, point) * hold.ShareC;
        if (hold.ShareD > 0) place += Move(hold.D, point) * hold.ShareD;
        return place;
    }

    Vector3 Move(int joint, Vector3 point) => places[joint] + ((joint == head ? ShapeHead(point) : point) - shared.Joints[joint].Place) * sizes[joint];

    /// <summary>Cheeks, jaw and chin differ only below the eyes, with the hair that falls past them.</summary>
    Vector3 ShapeHead(Vector3 point)
    {
        var below = Curve.Step(0.03f, -0.16f, point.Y - Figure.Head.Y);
        var down = Math.Clamp(Figure.Head.Y - 0.05f - point.Y, 0, 0.15f);
        var beside = MathF.Exp(-MathF.Pow((point.Y - Figure.Head.Y + 0.060f) / 0.050f, 2));
        return new Vector3(point.X * (1 + (sheet.Jaw - 1) * below + (sheet.Cheeks - 1) * beside), point.Y - down * (sheet.Chin - 1), point.Z);
    }

    Vector3 SizeOf(string joint)
    {
        var limb = 1 + (sheet.Build - 1) * 0.7f;
        return joint switch
        {
            "Hips" or "Waist" or "Cape" => new(sheet.Build, 1, sheet.Build),
            "Chest" => new(sheet.Build * sheet.Shoulders * 1.12f, 1, sheet.Build),
            // Dresses are cut for a longer neck than suits so large a head.
            "Neck" => new(limb, sheet.Neck * 0.6f, limb),
            "UpperArm_L" or "UpperArm_R" or "LowerArm_L" or "LowerArm_R" => new(limb, 1, limb),
            "Thigh_L" or "Thigh_R" or "Leg_L" or "Leg_R" or "Lap_L" or "Lap_R" or "Hem_L" or "Hem_R" => new(limb, sheet.Legs, limb),
            "Head" or "Tail" or "Tail2" => new(sheet.Head * 0.97f),
            _ => Vector3.One,
        };
    }
}
