using System.Runtime.InteropServices;

namespace Engine;

/// <summary>All visible UI elements of a canvas in the order in which they are drawn, without those of nested canvases.</summary>
sealed class CanvasItems(Transform canvas)
{
    readonly List<CanvasItem> items = [];
    int version;

    /// <summary>True if something visible has changed since the list was built.</summary>
    public bool HasChanged { get; private set; } = true;

    public ReadOnlySpan<CanvasItem> All
    {
        get
        {
            Collect();
            return CollectionsMarshal.AsSpan(items);
        }
    }

    /// <summary>Increases each time the list is rebuilt.</summary>
    public int Version
    {
        get
        {
            Collect();
            return version;
        }
    }

    public void MarkChanged() => HasChanged = true;

    void Collect()
    {
        if (!HasChanged) return;
        HasChanged = false;
        version++;
        items.Clear();
        Collect(canvas, Look.Above(canvas));
    }

    void Collect(Transform place, Look look)
    {
        var components = place.Object.Components;
        look = look.Through(components);

        MaskArea? mask = null;
        for (var i = 0; i < components.Count; i++)
            if (components[i] is MaskArea { IsRunning: true } found) mask = found;

        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is not Graphic { IsRunning: true } graphic) continue;
            var isSeen = mask is not (AlphaMask or Mask { ShowsPicture: false });
            items.Add(new CanvasItem(graphic, isSeen ? look.Tint : Color.Clear, look.Mask, look.TakesHits, look.Pressed, look.Pressed?.CurrentScale ?? 1));
        }

        if (mask is not null)
        {
            mask.ParentMask = look.Mask;
            look = look with { Mask = mask };
        }
        var children = place.Children;
        for (var i = 0; i < children.Count; i++)
            if (children[i].Object.ActiveSelf && children[i] is not RectTransform { Canvas: not null }) Collect(children[i], look);
    }

    /// <summary>Combined effects of the parents on a UI element.</summary>
    readonly record struct Look(Color Tint, MaskArea? Mask, bool TakesHits, PressControl? Pressed)
    {
        public static Look Above(Transform place)
            => place.Parent is { } parent ? Above(parent).Through(parent.Object.Components) : new(Color.White, null, true, null);

        public Look Through(IReadOnlyList<Component> components)
        {
            var look = this;
            for (var i = 0; i < components.Count; i++)
            {
                if (!components[i].IsRunning) continue;
                if (components[i] is Group group)
                    look = look with { Tint = look.Tint with { A = look.Tint.A * group.Alpha }, TakesHits = look.TakesHits && group.BlocksHits };
                if (components[i] is Control control) look = look with { Tint = look.Tint * control.Tint };
                if (components[i] is PressControl { CurrentScale: < 1 } pressed) look = look with { Pressed = pressed };
            }
            return look;
        }
    }
}
