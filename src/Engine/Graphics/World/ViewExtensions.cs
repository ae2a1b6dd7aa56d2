namespace Engine;

/// <summary>Calculations about the area that a view shows.</summary>
static class ViewExtensions
{
    /// <summary>Returns the height of one world unit at a distance from the camera, in pixels.</summary>
    public static float GetPixelsPerUnit(this View view, float distance)
    {
        var matrix = view.Matrix;
        var zoom = new Vector3(matrix.M12, matrix.M22, matrix.M32).Length();
        var isOrthographic = matrix.M14 == 0 && matrix.M24 == 0 && matrix.M34 == 0;
        return view.Target.Height / 2f * zoom / (isOrthographic ? 1 : MathF.Max(distance, 0.01f));
    }

    /// <summary>Returns false if a box is outside of the view. May return true for a box slightly outside.</summary>
    public static bool IsInView(this View view, in Bounds box)
    {
        if (box.IsEmpty) return false;
        var matrix = view.Matrix;
        var center = Vector4.Transform(new Vector4(box.Center, 1), matrix);
        var half = box.Size / 2;
        var extent = Vector4.Abs(new Vector4(matrix.M11, matrix.M12, matrix.M13, matrix.M14)) * half.X
            + Vector4.Abs(new Vector4(matrix.M21, matrix.M22, matrix.M23, matrix.M24)) * half.Y
            + Vector4.Abs(new Vector4(matrix.M31, matrix.M32, matrix.M33, matrix.M34)) * half.Z;
        var maxW = center.W + extent.W;
        return maxW > 0 && MathF.Abs(center.X) - extent.X <= maxW && MathF.Abs(center.Y) - extent.Y <= maxW && MathF.Abs(center.Z) - extent.Z <= maxW;
    }
}
