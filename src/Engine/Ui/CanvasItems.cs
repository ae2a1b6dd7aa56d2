/*
 * Flattens the object tree of a canvas into a list, parents before their children. MarkChanged
 * only sets a flag; the next read of All or Version walks the tree again. On the way down,
 * inherited effects are passed by value, so siblings do not influence each other.
 */
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>All visible UI elements of a canvas in the order in which they are drawn, without those of nested canvases.</summary>
sealed class CanvasItems(Transform canvas)
{
    readonly List<CanvasItem> items = [];
    int version;

    /// <summary>True if something visible has changed since the list of visible UI elements was built.</summary>
    public bool HasChanged { get; private set; } = true;

    /// <summary>
    /// The span points into the list itself, so it must not be used after the next rebuild.
    /// </summary>
    public ReadOnlySpan<CanvasItem> All
    {
        get
        {
            Collect();
            return CollectionsMarshal.AsSpan(items);
        }
    }

    /// <summary>Increases each time the list of visible UI elements is rebuilt.</summary>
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
        // Reset before the walk, so that a change marked during it causes another rebuild.
        HasChanged = false;
        version++;
        items.Clear();
        Collect(canvas, InheritedEffects.FromParents(canvas));
    }

    void Collect(Transform transform, InheritedEffects effects)
    {
        var components = transform.Object.Components;
        effects = effects.Apply(components);

        // Searched before the graphics are added, because the mask may come after them in the
        // component order. The last running one counts.
        MaskArea? mask = null;
        for (var i = 0; i < components.Count; i++)
            if (components[i] is MaskArea { IsRunning: true } found) mask = found;

        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is not Graphic { IsRunning: true } graphic) continue;
            var isSeen = mask is not (AlphaMask or Mask { ShowsPicture: false });
            // The picture of a hidden mask stays in the list with a clear tint. It gets the outer
            // mask, not its own.
            items.Add(new CanvasItem(graphic, isSeen ? effects.Tint : Color.Clear, effects.Mask, effects.TakesHits, effects.Pressed, effects.Pressed?.CurrentScale ?? 1));
        }

        if (mask is not null)
        {
            mask.ParentMask = effects.Mask;
            effects = effects with { Mask = mask };
        }
        var children = transform.Children;
        // Canvas is null while a nested canvas is disabled, so its elements are then listed here.
        for (var i = 0; i < children.Count; i++)
            if (children[i].Object.ActiveSelf && children[i] is not RectTransform { Canvas: not null }) Collect(children[i], effects);
    }

    /// <summary>Combined effects of the parents on a UI element.</summary>
    readonly record struct InheritedEffects(Color Tint, MaskArea? Mask, bool TakesHits, PressControl? Pressed)
    {
        /// <summary>
        /// Recursion applies the outermost parent first. Masks above the canvas are not inherited,
        /// because Apply leaves Mask unchanged.
        /// </summary>
        public static InheritedEffects FromParents(Transform transform)
            => transform.Parent is { } parent ? FromParents(parent).Apply(parent.Object.Components) : new(Color.White, null, true, null);

        public InheritedEffects Apply(IReadOnlyList<Component> components)
        {
            var effects = this;
            for (var i = 0; i < components.Count; i++)
            {
                if (!components[i].IsRunning) continue;
                if (components[i] is Group group)
                    effects = effects with { Tint = effects.Tint with { A = effects.Tint.A * group.Alpha }, TakesHits = effects.TakesHits && group.BlocksHits };
                if (components[i] is Control control) effects = effects with { Tint = effects.Tint * control.Tint };
                // An inner pressed button replaces an outer one; their scales are not combined.
                if (components[i] is PressControl { CurrentScale: < 1 } pressed) effects = effects with { Pressed = pressed };
            }
            return effects;
        }
    }
}
