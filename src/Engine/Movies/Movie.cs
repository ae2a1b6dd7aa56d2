using System.Text;
using Newtonsoft.Json;

namespace Engine;

/// <summary>A movie: pictures that move and fade, and a sound track. The game renders the frames itself, so that it needs no video decoder.</summary>
/// <param name="Pictures">The image files of all layers, by the names in <see cref="MovieLayer.Picture"/>.</param>
/// <param name="Sound">Content of an audio file, see <see cref="AudioFile"/>; null for a silent movie.</param>
public sealed record Movie(string Name, List<MovieShot> Shots, Dictionary<string, byte[]> Pictures, byte[]? Sound)
{
    /// <summary>Pixels per UI unit in the pictures.</summary>
    public const float PictureDensity = 2 / 3f;

    /// <summary>Returns the content of the movie's file.</summary>
    public byte[] Write() => Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(this));

    internal static Movie? Read(byte[] file) => JsonConvert.DeserializeObject<Movie>(Encoding.UTF8.GetString(file));
}
