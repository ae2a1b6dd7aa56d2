namespace Kelto.DormScene;

// How it frames people when the player has come near.
public sealed partial class DormCamera
{
    /// <summary>How near the view is when people fill it.</summary>
    const float Near = 0.4f;

    /// <summary>From the middle of a head to the end of her hair, to each side and upward.</summary>
    const float HairAside = 0.3f, HairAbove = 0.3f;

    /// <summary>Of the picture's height: where the highest hair should be, how far the view goes down for that, and how far above the picture a head is still looked for.</summary>
    const float Highest = 0.86f, FarthestDown = 0.15f, Beyond = 1.25f;

    /// <summary>The longest way that the view goes aside for a face, as a share of the screen's width.</summary>
    const float FarthestAside = 0.3f;

    /// <summary>The player has come nearer, or gone back, and faces may be cut.</summary>
    bool isNewlyNear;

    /// <summary>Whether people fill the picture.</summary>
    public bool IsNear => !isDeployMode && curFovRatio > Near;

    /// <summary>As soon as the player lets go, nobody's head is cut by the edge of the picture.</summary>
    void FrameFaces()
    {
        if (!isNewlyNear || Input.Touches.Count > 0 || MathF.Abs(zoomLeft) > 0.1f) return;
        isNewlyNear = false;
        if (!IsNear) return;
        var heads = FindHeads();
        float[] ways = [0, .. heads.SelectMany(head => new[] { -head.Size - head.At.X, head.Size - head.At.X, screen.X - head.Size - head.At.X, screen.X + head.Size - head.At.X })];
        var aside = ways.Where(way => MathF.Abs(way) < screen.X * FarthestAside).MinBy(way => CountCut(way) * screen.X + MathF.Abs(way));
        var highest = heads.Where(head => head.At.X + aside > 0 && head.At.X + aside < screen.X).Select(static head => head.Top).DefaultIfEmpty(screen.Y * Highest).Max();
        Pull(new Vector2(aside, MathF.Min(screen.Y * Highest - highest, screen.Y * FarthestDown)));

        int CountCut(float way) => heads.Count(head => IsCut(head.At.X + way, head.Size - 1));
        bool IsCut(float x, float half) => MathF.Abs(x) < half || MathF.Abs(x - screen.X) < half;
    }

    /// <summary>Where heads will be when the view has come to rest, in pixels.</summary>
    List<(Vector2 At, float Size, float Top)> FindHeads()
    {
        var eye = mainCam.Transform;
        var (position, rotation) = (eye.Position, eye.Rotation);
        (eye.Position, eye.Rotation) = Goal;
        List<(Vector2 At, float Size, float Top)> heads = [.. InteractSystem.Present
            .Select(one => mainCam.WorldToScreen(one.CharacterHead.Position)).Where(at => at.Y < screen.Y * Beyond)
            .Select(at => (new Vector2(at.X, at.Y), HairAside * Unit(at.Z), at.Y + HairAbove * Unit(at.Z)))];
        (eye.Position, eye.Rotation) = (position, rotation);
        return heads;

        float Unit(float distance) => screen.Y / mainCam.GetVisibleHeight(distance);
    }
}
