using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Saves an image of the rearmost UI elements while they do not change. If only a character in front of them moves, they are not rendered again.
/// </summary>
sealed class Backdrop
{
    readonly List<Layer> layers = [];
    (Matrix4x4, RenderTexture?, int) seenAs;
    RenderTexture? picture;
    int shownCount;

    /// <summary>Number of draw calls at the start of the list that are the same as in the last frame.</summary>
    public int StillCount { get; private set; }

    /// <summary>Copies the saved image into the target. Returns how many draw calls it replaces.</summary>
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

    /// <summary>Saves the current image of the target. It contains the first <see cref="StillCount"/> draw calls.</summary>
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

    /// <summary>Everything that defines the look of a draw call. Triangles and material values are stored as hash codes.</summary>
    readonly record struct Layer(Shader Shader, int Values, Texture? Texture, int TextureVersion, CoverMap? Mask, int Shape)
    {
        /// <summary>Returns null if the draw call can change in every frame.</summary>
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
