namespace Kelto.DormScene;

// Moves the zoomed-in view so that the edge of the screen does not cut off a character's head.
public sealed partial class DormCamera
{
    /// <summary>Zoom, from 0 to 1, above which the characters fill the screen.</summary>
    const float ZoomedInThreshold = 0.4f;

    /// <summary>Distance from the center of a head to the side of the hair, in world units.</summary>
    const float HairHalfWidth = 0.3f;

    /// <summary>Distance from the center of a head to the top of the hair, in world units.</summary>
    const float HairHeight = 0.3f;

    /// <summary>Height to which the camera moves the top of the highest head, as a fraction of the screen height from the bottom.</summary>
    const float TargetHairTop = 0.86f;

    /// <summary>Maximum vertical movement of the image to show the heads completely, as a fraction of the screen height.</summary>
    const float MaxVerticalCorrection = 0.15f;

    /// <summary>
    /// Heads higher than this are ignored. It is a fraction of the screen height, measured from the bottom; values above 1 are above the screen.
    /// </summary>
    const float MaxHeadHeight = 1.25f;

    /// <summary>Maximum horizontal movement of the image to show the heads completely, as a fraction of the screen width.</summary>
    const float MaxSidewaysCorrection = 0.3f;

    /// <summary>True after a change of the zoom, until <see cref="KeepHeadsVisible"/> has checked the heads.</summary>
    bool hasZoomChanged;

    /// <summary>True if the view is zoomed in so far that the characters fill the screen. Always false in the furniture editor.</summary>
    public bool IsZoomedIn => !isDeployMode && curFovRatio > ZoomedInThreshold;

    /// <summary>Moves the view if it cuts off heads. It waits until the player has released all touches and the zoom has finished.</summary>
    void KeepHeadsVisible()
    {
        if (!hasZoomChanged || Input.Touches.Count > 0 || MathF.Abs(remainingZoom) > 0.1f) return;
        hasZoomChanged = false;
        if (!IsZoomedIn) return;
        var heads = FindHeads();
        float[] offsets = [0, .. heads.SelectMany(head => new[] { -head.Size - head.At.X, head.Size - head.At.X, screen.X - head.Size - head.At.X, screen.X + head.Size - head.At.X })];
        var correction = offsets.Where(offset => MathF.Abs(offset) < screen.X * MaxSidewaysCorrection).MinBy(offset => CountCut(offset) * screen.X + MathF.Abs(offset));
        var highest = heads.Where(head => head.At.X + correction > 0 && head.At.X + correction < screen.X).Select(static head => head.Top).DefaultIfEmpty(screen.Y * TargetHairTop).Max();
        Drag(new Vector2(correction, MathF.Min(screen.Y * TargetHairTop - highest, screen.Y * MaxVerticalCorrection)));

        int CountCut(float offset) => heads.Count(head => IsCut(head.At.X + offset, head.Size - 1));
        bool IsCut(float x, float half) => MathF.Abs(x) < half || MathF.Abs(x - screen.X) < half;
    }

    /// <summary>Returns the position, half the width and the upper edge of each head, in pixels, as they will be at the end of the camera movement.</summary>
    List<(Vector2 At, float Size, float Top)> FindHeads()
    {
        var eye = mainCam.Transform;
        var (position, rotation) = (eye.Position, eye.Rotation);
        (eye.Position, eye.Rotation) = Target;
        List<(Vector2 At, float Size, float Top)> heads = [.. InteractSystem.Present
            .Select(character => mainCam.WorldToScreen(character.CharacterHead.Position)).Where(at => at.Y < screen.Y * MaxHeadHeight)
            .Select(at => (new Vector2(at.X, at.Y), HairHalfWidth * Unit(at.Z), at.Y + HairHeight * Unit(at.Z)))];
        (eye.Position, eye.Rotation) = (position, rotation);
        return heads;

        float Unit(float distance) => screen.Y / mainCam.GetVisibleHeight(distance);
    }
}
