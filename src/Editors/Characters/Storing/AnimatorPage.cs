using System.Xml.Linq;

namespace RTE.CharacterEditor;

/// <summary>XML file of an animator, to which the editor writes keyframes.</summary>
public sealed class AnimatorPage
{
    readonly SourceText file;
    readonly XDocument page;
    readonly string before;

    AnimatorPage(SourceText file, string text) => (this.file, before, page) = (file, text, XmlText.Read(text));

    public (SourceText File, string? Text) Change => (file, XmlText.Write(before, page));

    /// <param name="name">File name without extension, such as "luo-hanting" for content/animators/luo-hanting.xml.</param>
    public static AnimatorPage? Open(string name) => SourceText.Open(PathOf(name)) is { } file ? new AnimatorPage(file, file.Text) : null;

    /// <summary>Creates the file of an animator that inherits everything from another one.</summary>
    /// <param name="other">Name of the animator from which it inherits.</param>
    public static AnimatorPage Like(string other, string name)
        => new(SourceText.Open(PathOf(name)) ?? SourceText.New(PathOf(name)), $"<StateMachine like=\"{other}\">\n</StateMachine>\n");

    /// <summary>Writes the changed keyframes of an animation. They replace the saved ones of the same kind.</summary>
    public void Write(MotionKeys motion)
    {
        foreach (var keys in motion.Changes)
        {
            var state = page.Root!.Elements("State").FirstOrDefault(state => state.Attribute("name")?.Value == motion.Name);
            if (state is null) page.Root.Add(state = new XElement("State", new XAttribute("name", motion.Name)));
            state.Elements().Where(written => Spelling.Normalize(written.Name.LocalName) == Spelling.Normalize(keys.Name.LocalName)).Remove();
            state.Add(keys);
        }
    }

    public static string PathOf(string name) => $"animators/{name}.xml";
}
