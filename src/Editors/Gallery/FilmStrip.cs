using System.Collections;

namespace Kelto.Editors;

/// <summary>Keeps moments of what a camera sees, side by side.</summary>
public sealed class FilmStrip : Component
{
    // What the cameras are placed for.
    const float UsualHeight = 2;

    float distance = 1;

    [Authored] public Camera film = null!;
    [Authored] public List<RawImage> moment = [];

    /// <summary>Shares out its moments evenly over a time.</summary>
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

    /// <summary>Until all of a figure is seen, by the main camera too.</summary>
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
