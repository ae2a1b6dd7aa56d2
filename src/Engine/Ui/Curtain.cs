namespace Engine;

/// <summary>Marks an opaque UI element that fills the screen. While it is fully visible, cameras behind it need not render.</summary>
public sealed class Curtain : Component
{
    static readonly List<Curtain> running = [];

    public static bool IsAnyClosed => running.Exists(static curtain => curtain.IsClosed);

    public bool IsClosed
    {
        get
        {
            if (!IsRunning) return false;
            for (var ancestor = Transform; ancestor is not null; ancestor = ancestor.Parent)
                if (ancestor.Object.Get<Group>() is { IsRunning: true, Alpha: < 1 }) return false;
            return true;
        }
    }

    /// <summary>Returns how many cameras, counted in the order in which they draw, are completely hidden by a closed curtain.</summary>
    internal static int CountHidden(IReadOnlyList<Camera> cameras)
    {
        var hidden = 0;
        foreach (var curtain in running)
        {
            if (Canvas.Above(curtain.Transform) is not { } canvas || !curtain.IsClosed) continue;
            var camera = canvas.ViewCamera;
            var index = 0;
            while (index < cameras.Count && cameras[index] != camera) index++;
            // Count a curtain only if its camera is running. Otherwise the curtain itself is not drawn, and hides nothing.
            if (camera is null || index < cameras.Count) hidden = Math.Max(hidden, index);
        }
        return hidden;
    }

    protected override void OnEnabled() => running.Add(this);

    protected override void OnDisabled() => running.Remove(this);
}
