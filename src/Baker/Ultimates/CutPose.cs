namespace Baker.Ultimates;

/// <summary>Where something is and how it looks: right and up in units of the interface, turned to the left in degrees.</summary>
readonly record struct CutPose(float X, float Y, float Angle, float ScaleX, float ScaleY, float Opacity)
{
    public static readonly CutPose Still = new(0, 0, 0, 1, 1, 1);
}

/// <summary>A line of a table.</summary>
/// <param name="Ease">Of the way that leads to it, as clips call it.</param>
readonly record struct CutRow(float Time, CutPose Pose, string Ease);
