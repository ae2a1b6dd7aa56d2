using System.Xml.Linq;

namespace RTE.CharacterEditor;

/// <summary>
/// Finds the animators and routes that a character had with an earlier fighting type or personality. Their files stay in content/, so that the character gets
/// them back with the same type.
/// </summary>
static class FormerFiles
{
    /// <param name="kind">Name of the animator that all characters with the wanted fighting type share.</param>
    public static string? FindAnimator(CharacterLine? line, string kind) => Find(line, AnimatorPage.PathOf, name => Inherits(name, kind));

    /// <param name="kind">Name of the dormitory animator that all characters with the wanted personality share.</param>
    public static string? FindHome(CharacterLine? line, string kind) => line is null ? null : Find(line.HomeName, AnimatorPage.PathOf, name => Inherits(name, kind));

    /// <param name="kind">Name of the route that all characters with the wanted fighting type share.</param>
    public static string? FindRoute(CharacterLine? line, string kind) => Find(line, SaveSystem.RouteOf, name => TypeOf(name) == TypeOf(kind));

    /// <summary>Returns the names that the editor gives to the files of a character, in this order: "luo-hanting", "luo-hanting-2", "luo-hanting-3" and so on.</summary>
    public static IEnumerable<string> GetNames(string name) => Enumerable.Range(1, int.MaxValue).Select(number => number == 1 ? name : $"{name}-{number}");

    /// <summary>Returns the newest file of this skin that fits. If there is none, returns that of the character's first skin.</summary>
    static string? Find(CharacterLine? line, Func<string, string> pathOf, Func<string, bool> fits)
        => line is null ? null : Find(line.OwnName, pathOf, fits) ?? Find(line.Figure, pathOf, fits);

    static string? Find(string name, Func<string, string> pathOf, Func<string, bool> fits)
        => GetNames(name).TakeWhile(file => SourceText.Open(pathOf(file)) is not null).LastOrDefault(fits);

    static bool Inherits(string? name, string kind)
    {
        // An author can have written two files that inherit from each other.
        var passed = new HashSet<string>();
        while (name is not null && name != kind && passed.Add(name)) name = SourceText.Open(AnimatorPage.PathOf(name)) is { } file ? XmlText.Read(file.Text).Root!.Attribute("like")?.Value : null;
        return name == kind;
    }

    static string? TypeOf(string route) => SourceText.Open(SaveSystem.RouteOf(route)) is { } file ? $"{JsonText.Parse(file.Text)[DataAssetFile.TypeField]}" : null;
}
