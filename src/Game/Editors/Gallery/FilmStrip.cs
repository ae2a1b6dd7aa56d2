using System.Collections;

namespace Kelto.Editors;

/// <summary>Keeps moments of what a camera sees, side by side.</summary>
public sealed class FilmStrip : Component
{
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

    protected override void OnDestroyed()
    {
        foreach (var image in moment) image.Picture?.Destroy();
    }
}
