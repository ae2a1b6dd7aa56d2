namespace Engine;

/// <summary>Marks what fills the screen and lets nothing shine through. While no group above makes it fade, the cameras before its own need not draw.</summary>
public sealed class Curtain : Component
{
    static readonly List<Curtain> running = [];

    public static bool IsAnyClosed => running.Exists(static curtain => curtain.IsClosed);

    public bool IsClosed
    {
        get
        {
            if (!IsRunning) return false;
            for (var above = Transform; above is not null; above = above.Parent)
                if (above.Object.Get<Group>() is { IsRunning: true, Alpha: < 1 }) return false;
            return true;
        }
    }

    /// <summary>How many of the cameras, the first in the order of drawing, draw what a closed curtain hides.</summary>
    internal static int CountHidden(IReadOnlyList<Camera> cameras)
    {
        var hidden = 0;
        foreach (var curtain in running)
        {
            if (Canvas.Above(curtain.Transform) is not { } canvas || !curtain.IsClosed) continue;
            var camera = canvas.SeenBy;
            var before = 0;
            while (before < cameras.Count && cameras[before] != camera) before++;
            // One whose camera rests is not drawn itself.
            if (camera is null || before < cameras.Count) hidden = Math.Max(hidden, before);
        }
        return hidden;
    }

    protected override void OnEnabled() => running.Add(this);

    protected override void OnDisabled() => running.Remove(this);
}
