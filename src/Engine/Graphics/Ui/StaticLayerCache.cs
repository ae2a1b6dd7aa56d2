using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Saves an image of the rearmost UI elements while they do not change. If only a character in front of them moves, they are not rendered again.
/// </summary>
sealed class StaticLayerCache
{
    readonly List<DrawState> states = [];
    (Matrix4x4, RenderTexture?, int) lastView;
    RenderTexture? savedImage;
    int savedCount;

    /// <summary>Number of draw calls, counted from the rearmost one, that are the same as in the last frame.</summary>
    public int UnchangedCount { get; private set; }

    /// <summary>Copies the saved image into the target. Returns how many draw calls it replaces.</summary>
    public int RestoreUnchanged(DrawList draws, View view)
    {
        var now = (view.Matrix, view.Target, Quality.TextureReduction);
        if (now != lastView) states.Clear();
        lastView = now;

        UnchangedCount = 0;
        while (UnchangedCount < states.Count && UnchangedCount < draws.Count && DrawState.Of(draws[UnchangedCount]) == states[UnchangedCount]) UnchangedCount++;
        states.RemoveRange(UnchangedCount, states.Count - UnchangedCount);
        while (states.Count < draws.Count && DrawState.Of(draws[states.Count]) is { } layer) states.Add(layer);

        if (savedCount > UnchangedCount) savedCount = 0;
        if (savedCount > 0) Copy(savedImage!, view.Target);
        return savedCount;
    }

    /// <summary>Saves the current image of the target. It contains the first <see cref="UnchangedCount"/> draw calls.</summary>
    public void Save(RenderTexture target)
    {
        if ((savedImage?.Width, savedImage?.Height) != (target.Width, target.Height))
        {
            savedImage?.Destroy();
            savedImage = new RenderTexture("Backdrop", target.Width, target.Height) { HasDepth = false };
        }
        Copy(target, savedImage!);
        Device.SetTarget(target);
        savedCount = UnchangedCount;
    }

    static void Copy(RenderTexture source, RenderTexture target)
    {
        Device.CopyArea(source, new Rect(0, 0, source.Width, source.Height), target);
        Device.SetTarget(target);
    }

    /// <summary>Everything that defines the look of a draw call. Triangles and material values are stored as hash codes.</summary>
    readonly record struct DrawState(Shader Shader, int Values, Texture? Texture, int TextureVersion, MaskTexture? Mask, int Shape)
    {
        /// <summary>Returns the state of a draw call, for the comparison with the next frame. Null if the draw call can change in every frame.</summary>
        public static DrawState? Of(in Draw draw)
        {
            var (shader, texture) = (draw.Material.Shader, draw.Texture.OrNull());
            if (draw.Triangles is null || draw.Overrides is not null || shader.ReadsTime || texture is RenderTexture) return null;
            if (ValuesOf(draw.Material) is not { } values) return null;
            var shape = new HashCode();
            shape.AddBytes(MemoryMarshal.AsBytes(draw.Vertices));
            return new DrawState(shader, values, texture, texture?.Version ?? 0, draw.Mask, shape.ToHashCode());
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
