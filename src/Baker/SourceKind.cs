using Baker.Animators;
using Baker.Authoring;
using Baker.Characters;
using Baker.Models;
using Baker.Furnishing;
using Baker.Movies;
using Baker.Paintings;
using Baker.Portraits;
using Baker.Puppets;
using Baker.Sounds;
using Baker.Sprites;
using Baker.Stories;
using Baker.Tables;
using Baker.Texts;
using Baker.Ultimates;

namespace Baker;

/// <summary>A kind of source file, such as sounds or tables: its folder in content/, its file name ending, and the code that bakes it.</summary>
abstract class SourceKind(string folder, string ending)
{
    public static SourceKind[] All =>
    [
        new MovieSources(),
        new SoundSources(),
        new DrawingSources(),
        new AnimatorSources(),
        new ModelSources(),
        new PaintingSources(),
        new FurnitureSources(),
        new PuppetSources(),
        new MoodSources(),
        new UltimateSources(),
        new CharacterSources(),
        new StorySources(),
        new TableSources(),
        new RecordSources(),
        new TextSources("shaders", ".glsl", "shader", "{0}.shader"),
        new ScreenSources(),
        new TextSources("fonts", ".txt", "font", "{0}"),
        new TextSources("materials", ".txt", "material", "{0}.mat"),
        new TextSources("texts", ".txt", "text", "{0}"),
        new ContentChecks(),
    ];

    public string Ending => ending;

    public virtual bool Takes(SourceFile file) => file.Path.StartsWith(folder + "/") && file.Path.EndsWith(ending);

    /// <summary>Divides the source files into jobs that can be baked independently of each other.</summary>
    public abstract IEnumerable<BakeJob> Plan(SourceFile[] files);
}
