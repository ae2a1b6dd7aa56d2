using System.Collections;

namespace Kelto.Editors;

/// <summary>Takes a series of pictures with a camera and shows them side by side.</summary>
public sealed class FilmStrip : Component
{
    // Height of a character that the cameras show completely from their original positions, in metres.
    const float UsualHeight = 2;

    float distance = 1;

    [Authored] public Camera film = null!;
    [Authored] public List<RawImage> moment = [];

    /// <summary>Takes all pictures, at equal intervals.</summary>
    /// <param name="seconds">Duration of the whole series.</param>
    public IEnumerator Take(float seconds)
    {
        foreach (var image in moment)
        {
            var picture = image.Picture as RenderTexture ?? new RenderTexture("Moment", 320, 360);
            film.Target = picture;
            film.Draw();
            image.Picture = picture;
            yield return Wait.Seconds(seconds / moment.Count);
        }
    }

    /// <summary>Moves this camera and the main camera away until they show the whole character.</summary>
    public void StepBack(SceneObject figure)
    {
        var wanted = MathF.Max(1, figure.GetAllBelow<ModelRenderer>().Max(static shape => shape.Bounds.Max.Y) / UsualHeight);
        foreach (var camera in (Camera[])[Camera.Main!, film]) camera.Transform.Position *= wanted / distance;
        distance = wanted;
    }

    protected override void OnDestroyed()
    {
        foreach (var image in moment) image.Picture?.Destroy();
    }
}
