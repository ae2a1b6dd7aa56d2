/*
 * Blurs small copies of the camera's image and combines them with it in a final shader pass. Apply
 * prepares the material, lets Blur make up to three textures, and copies the image to the target
 * with them. Pass 0 of the shader blurs and pass 1 combines, both with the same material. The
 * textures are rented, and go back only after the final copy has read them.
 */
namespace Engine;

/// <summary>Adjusts the colors of the rendered image: bloom, contrast, saturation and vignette. Shadows become cooler and lights warmer.</summary>
public sealed class Grading : CameraEffect
{
    static readonly Shader shader = Shader.BuiltIn("Grading");

    Material? material;

    [Authored] public float Bloom { get; set; } = 0.25f;

    /// <summary>Brightness from which the bloom starts; 1 is white.</summary>
    [Authored] public float BloomFrom { get; set; } = 0.93f;

    [Authored] public float Contrast { get; set; } = 0.2f;

    [Authored] public float Saturation { get; set; } = 1;

    [Authored] public float Vignette { get; set; } = 0.3f;

    /// <summary>True to blur the whole image, as the background of a screen.</summary>
    public bool IsSoft { get; set; }

    public override void Apply(Texture source, RenderTexture target)
    {
        if (Prepare(shader, material) is not { } ready) return;
        // Blur works with this field, so it must be set before the calls below.
        material = ready;
        var (half, quarter) = (new Vector2(target.Width / 2, target.Height / 2), new Vector2(target.Width / 4, target.Height / 4));
        var soft = IsSoft ? Blur(source, half, 1.2f, 0) : null;
        // The scene's Atmosphere decides on this blur, which is skipped while its Focus is 0.
        var far = Atmosphere.Current is { Focus: > 0 } ? Blur(source, quarter, 1.4f, 0, withoutSharp: true) : null;
        var bloom = Bloom > 0 ? Blur(source, quarter, 2.5f, BloomFrom) : null;
        ready.Set("_Bloom", bloom);
        ready.Set("_Far", far ?? soft ?? source);
        ready.Set("_Grade", new Vector4(Bloom, Vignette, Saturation, Contrast));
        RenderPipeline.Copy(soft ?? source, target, ready, 1);
        soft?.Return();
        far?.Return();
        bloom?.Return();
    }

    /// <summary>
    /// Blurs horizontally into one rented texture, then vertically into another. The caller must
    /// return the result.
    /// </summary>
    RenderTexture Blur(Texture source, Vector2 size, float step, float threshold, bool withoutSharp = false)
    {
        var halfBlurred = RenderTexture.Rent((int)size.X, (int)size.Y, source.Format);
        var blurred = RenderTexture.Rent((int)size.X, (int)size.Y, source.Format);
        var sharp = withoutSharp ? 1 : 0;
        material!.Set("_Step", new Vector4(step / size.X, 0, threshold, sharp));
        RenderPipeline.Copy(source, halfBlurred, material, 0);
        // The threshold is 0 here, as the first pass has already applied it.
        material.Set("_Step", new Vector4(0, step / size.Y, 0, sharp));
        RenderPipeline.Copy(halfBlurred, blurred, material, 0);
        halfBlurred.Return();
        return blurred;
    }
}
