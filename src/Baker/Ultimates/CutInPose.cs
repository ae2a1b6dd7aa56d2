namespace Baker.Ultimates;

/// <summary>Position, rotation and look of a part. X points right and Y up, in UI units. The angle is in degrees, counterclockwise.</summary>
readonly record struct CutInPose(float X, float Y, float Angle, float ScaleX, float ScaleY, float Opacity)
{
    public static readonly CutInPose Default = new(0, 0, 0, 1, 1, 1);
}

/// <summary>One row of a cut-in's table: the pose of a part at a time in seconds.</summary>
/// <param name="Ease">Easing of the movement that leads to this row, with the names that clips use.</param>
readonly record struct CutInRow(float Time, CutInPose Pose, string Ease);
