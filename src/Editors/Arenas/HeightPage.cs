using Kelto.AssetMenu;

namespace Kelto.Editors;

/// <summary>XML file of a height object, on which units can stand, such as a rock. Its collider applies to all copies of the object in all arenas.</summary>
public sealed class HeightPage
{
    CustomCollider written;

    HeightPage(string name, SourceText source, CompletedHDOAssetMenu record)
    {
        (Name, File) = (name, source);
        Solid = written = record.collider;
    }

    public string Name { get; }

    public SourceText File { get; }

    public string Title => PageWords.TitleOf(File.Text) ?? Name;

    /// <summary>Current collider of an object on which units can stand, with its effect on these units. Includes unsaved changes.</summary>
    public CustomCollider Solid { get; set; }

    public bool HasChanged => !PageWords.AreSame(PageWords.Say(written), PageWords.Say(Solid));

    public static string PathOf(string name) => $"templates/arenas/{name}.xml";

    public static HeightPage? Open(CompletedHDOAssetMenu record)
        => SourceText.Open(PathOf(record.Name)) is { } file ? new HeightPage(record.Name, file, record) : null;

    /// <summary>Returns the XML file and the text to save in it, with all changes.</summary>
    public (SourceText File, string? Text) Write()
    {
        var page = XmlText.Read(File.Text);
        PageWords.Write(page.Root!.Element("collider")!, PageWords.Say(written), PageWords.Say(Solid));
        return (File, XmlText.Write(File.Text, page));
    }

    public void Keep() => written = Solid;
}
