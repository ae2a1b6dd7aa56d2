using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Keeps a picture of what lies lowest in an interface for as long as nothing of it changes:
/// a place and its pages are not drawn anew because somebody breathes before them.
/// </summary>
sealed class Backdrop
{
    readonly List<Layer> layers = [];
    (Matrix4x4, RenderTexture?, int) seenAs;
    RenderTexture? picture;
    int shownCount;

    /// <summary>How many of the things to draw, the first ones, look as they did in the last frame.</summary>
    public int StillCount { get; private set; }

    /// <summary>Shows what it has kept, and says how many of the things to draw that were.</summary>
    public int Show(DrawList draws, View view)
    {
        var now = (view.Matrix, view.Target, Quality.TextureReduction);
        if (now != seenAs) layers.Clear();
        seenAs = now;

        StillCount = 0;
        while (StillCount < layers.Count && StillCount < draws.Count && Layer.Of(draws[StillCount]) == layers[StillCount]) StillCount++;
        layers.RemoveRange(StillCount, layers.Count - StillCount);
        while (layers.Count < draws.Count && Layer.Of(draws[layers.Count]) is { } layer) layers.Add(layer);

        if (shownCount > StillCount) shownCount = 0;
        if (shownCount > 0) Copy(picture!, view.Target);
        return shownCount;
    }

    /// <summary>Keeps what has been drawn up to now, which is all that stands still.</summary>
    public void Keep(RenderTexture target)
    {
        if ((picture?.Width, picture?.Height) != (target.Width, target.Height))
        {
            picture?.Destroy();
            picture = new RenderTexture("Backdrop", target.Width, target.Height) { HasDepth = false };
        }
        Copy(target, picture!);
        Device.SetTarget(target);
        shownCount = StillCount;
    }

    static void Copy(RenderTexture source, RenderTexture target)
    {
        Device.CopyPart(source, new Rect(0, 0, source.Width, source.Height), target);
        Device.SetTarget(target);
    }

    /// <summary>All that makes up how a picture looks, its triangles and the values of its material as numbers.</summary>
    readonly record struct Layer(Shader Shader, int Values, Texture? Texture, int TextureVersion, CoverMap? Mask, int Shape)
    {
        /// <summary>Nothing for what may change by itself.</summary>
        public static Layer? Of(in Draw draw)
        {
            var (shader, texture) = (draw.Material.Shader, draw.Texture.OrNull());
            if (draw.Triangles is null || draw.Own is not null || shader.ReadsTime || texture is RenderTexture) return null;
            if (ValuesOf(draw.Material) is not { } values) return null;
            var shape = new HashCode();
            shape.AddBytes(MemoryMarshal.AsBytes(draw.Shape));
            return new Layer(shader, values, texture, texture?.Version ?? 0, draw.Mask, shape.ToHashCode());
        }

        static int? ValuesOf(Material material)
        {
            var values = new HashCode();
            foreach (var name in material.Shader.Properties.Keys)
            {
                var value = material.Find(name, material.Shader);
                if (value.Object is float[] or RenderTexture) return null;
                values.Add(value);
                values.Add((value.Object as Texture)?.Version);
            }
            return values.ToHashCode();
        }
    }
}
