using Kelto.AssetMenu;

namespace Kelto.Editors;

/// <summary>The page of a height object. All that are made from it, in every arena, are as it says.</summary>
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

    /// <summary>What it is for the rules at the moment.</summary>
    public CustomCollider Solid { get; set; }

    public bool HasChanged => !PageWords.AreSame(PageWords.Say(written), PageWords.Say(Solid));

    public static string PathOf(string name) => $"templates/arenas/{name}.xml";

    public static HeightPage? Open(CompletedHDOAssetMenu record)
        => SourceText.Open(PathOf(record.Name)) is { } file ? new HeightPage(record.Name, file, record) : null;

    /// <summary>The file and what it is to say.</summary>
    public (SourceText File, string? Text) Write()
    {
        var page = XmlText.Read(File.Text);
        PageWords.Write(page.Root!.Element("collider")!, PageWords.Say(written), PageWords.Say(Solid));
        return (File, XmlText.Write(File.Text, page));
    }

    public void Keep() => written = Solid;
}
