using System.Globalization;
using System.Xml;
using System.Xml.Linq;
using Baker.Models;

namespace Baker.Furnishing;

/// <summary>
/// Converts definition files of furniture and rooms into templates. The size of furniture becomes a collider, and each of its spots becomes a position at which
/// a character uses it.
/// </summary>
static class FurniturePage
{
    /// <summary>Name of the surface that cuts a hole into the wall.</summary>
    public const string Hole = "Hole";

    /// <summary>Templates that the conversion adds.</summary>
    public static readonly string[] Templates = ["Hole", "Step", "GroundShade"];

    // Width and depth of a grid cell in a room, in meters.
    const float Cell = 0.5f;

    // One step of the attribute "height", in meters.
    const float Step = 0.1f;

    // Height of the shadow along walls, in meters.
    const float OverFloor = 0.012f;

    // Height of the shadow below furniture, in meters. It has to be above carpets.
    const float OverCarpets = 0.046f;

    // The grids of the three walls: attribute with the plan, and number of columns and rows.
    static readonly (string Setting, int Columns, int Rows)[] walls = [("stackPoints", 16, 6), ("stackPointsWL", 10, 6), ("stackPointsWR", 10, 6)];

    /// <summary>Returns the text of the template. Its elements keep their line numbers, so that errors name the line in the definition file.</summary>
    public static string ToTemplate(SourceFile file)
    {
        var page = XDocument.Parse(file.ReadText(), LoadOptions.PreserveWhitespace | LoadOptions.SetLineInfo).Root!;
        try
        {
            var hasHole = page.Descendants().Any(static shape => shape.Attribute("surface")?.Value == Hole);
            foreach (var shape in page.Elements().Where(static element => ShapeBuilder.IsShape(element)).ToArray()) shape.Remove();
            var kind = page.Name.LocalName;
            page.Name = "Object";
            if (kind == "Furniture")
            {
                Furnish(page, file.Name);
                if (hasHole) page.Add(Use("Hole", ("name", Hole), ("mesh", file.Name + "_hole"), ("Beyond.mesh", file.Name + "_hole")));
            }
            else if (kind == "Room") Shelter(page, file.Name);
            else throw new DefinitionError(page, $"Nothing is known of a <{kind}>");
            return new string('\n', ((IXmlLineInfo)page).LineNumber - 1) + page.ToString(SaveOptions.DisableFormatting);
        }
        catch (DefinitionError error)
        {
            throw new SourceError(file, error.Line, error.Message);
        }
    }

    static void Furnish(XElement page, string name)
    {
        if (AttributeReader.ParseNumbers(Take(page, "cells") ?? "") is not [var columns, var rows]) throw new DefinitionError(page, "It takes cells=\"columns rows\"");
        var height = AttributeReader.ParseNumbers(Take(page, "height") ?? "0")[0];
        var spots = page.Elements("Spot").ToArray();
        for (var i = 0; i < spots.Length; i++) Arrange(spots[i], $"Spot{i + 1}");

        // The collider is a little smaller than the cells. Otherwise, it would block the neighboring ones.
        var size = new Vector3(columns * Cell - 0.04f, MathF.Max(height * Step, 0.02f), rows * Cell - 0.04f);
        var center = new Vector3(0, size.Y / 2, 0);
        var isOnWall = Take(page, "on") == "wall";
        if (isOnWall) (size, center) = (new Vector3(size.X, size.Z, size.Y), new Vector3(0, 0, size.Y / 2));
        Set(page, "with", $"Item BoxCollider {(spots.Length > 0 ? "InteractableFurniture" : "")} {Take(page, "with")}");
        // The player can drop characters on furniture with spots. Other furniture fades when it hides a character.
        Set(page, "layer", spots.Length > 0 ? "MovableObject2" : "MovableObject1");
        Set(page, "dimensions", Text(columns, rows));
        Set(page, "gridHeight", Text(height));
        Set(page, "stackPoints", Plan(page, Take(page, "tops") ?? "none", (int)columns, (int)rows));
        Set(page, "BoxCollider.size", Text(size.X, size.Y, size.Z));
        Set(page, "BoxCollider.center", Text(center.X, center.Y, center.Z));
        if (!isOnWall && height > 1) page.AddFirst(Shade(new Vector3(0, OverCarpets, 0), size.X, size.Z));
        if (spots.Length > 0)
        {
            Set(page, "interactPoints", string.Join(", ", spots.Select(NameOf)));
            Set(page, "triggerPoints", string.Join(", ", spots.SelectMany(spot => spot.Elements().Select(step => $"{NameOf(spot)}/{NameOf(step)}"))));
        }
        page.AddFirst(new XElement("MeshRenderer", new XAttribute("name", "Root"), new XAttribute("mesh", name), new XAttribute("sharedMaterials", "furniture.mat")));
    }

    /// <summary>Converts a floor, wall, view or corridor. Its mesh is on the root object of the template.</summary>
    static void Shelter(XElement page, string name)
    {
        var masks = walls.Select(wall => Take(page, wall.Setting)).ToArray();
        var isWall = Take(page, "wall") == "true";
        Set(page, "with", $"MeshRenderer {(isWall ? "Item" : "")} {Take(page, "with")}");
        Set(page, "MeshRenderer.mesh", name);
        Set(page, "MeshRenderer.sharedMaterials", Take(page, "material") ?? (isWall ? "wall.mat" : "floor.mat"));
        if (!isWall) return;
        page.Add(Shade(new Vector3(0, OverFloor, 2.5f), 8, 0.3f), Shade(new Vector3(-4, OverFloor, 0), 0.3f, 5), Shade(new Vector3(4, OverFloor, 0), 0.3f, 5));
        Set(page, "dimensions", "1 1");
        for (var i = 0; i < walls.Length; i++) Set(page, walls[i].Setting, Plan(page, masks[i] ?? "all", walls[i].Columns, walls[i].Rows));
    }

    /// <summary>Returns a soft shadow on the floor.</summary>
    /// <param name="width">Size along x of the object that casts it, in meters.</param>
    /// <param name="depth">Size along z of the object that casts it, in meters.</param>
    static XElement Shade(Vector3 at, float width, float depth)
    {
        const float dark = 0.64f;
        return Use("GroundShade", ("at", Text(at.X, at.Y, at.Z)), ("scale", Text(width / dark, depth / dark, 1)));
    }

    /// <summary>Converts a spot into an interaction point. Its steps are the positions on the floor from which a character gets there.</summary>
    static void Arrange(XElement spot, string name)
    {
        var at = new Vector3(AttributeReader.ParseNumbers(spot.Attribute("at")?.Value ?? "0 0 0"));
        var turn = AttributeReader.ParseNumbers(Take(spot, "turn") ?? "0")[0];
        var steps = AttributeReader.ParseRows(Take(spot, "steps") ?? throw new DefinitionError(spot, "It takes steps=\"x z, x z\", from where one steps up to it"));
        for (var i = 0; i < steps.Length; i++)
        {
            // In the definition file, steps are relative to the furniture. In the template, they are relative to the spot.
            var place = Vector3.Transform(new Vector3(steps[i][0], 0, steps[i][1]) - at, Angles.ToRotation(new Vector3(0, -turn, 0)));
            spot.Add(Use("Step", ("id", "triggerPoints"), ("name", $"Step{i + 1}"), ("at", Text(place.X, place.Y, place.Z)), ("interactPoint", name)));
        }

        spot.Name = "InteractPoint";
        Set(spot, "name", name);
        Set(spot, "angles", Text(0, turn, 0));
        Set(spot, "personalAnim", Take(spot, "does") ?? throw new DefinitionError(spot, "It takes does=\"Sit, SitTea\", what is done there"));
        if (Take(spot, "together") is not { } together) return;
        Set(spot, "interactAnim", together);
        Set(spot, "interactAnimPriority", string.Join(", ", together.Split(',').Select(static _ => "0")));
    }

    static XElement Use(string template, params (string Name, string Value)[] settings)
        => new("Use", new XAttribute("template", template), settings.Select(static setting => new XAttribute(setting.Name, setting.Value)));

    /// <summary>Converts the plan of a grid into a list of "true" and "false". A plan begins with the farthest row, a grid with the nearest one.</summary>
    /// <param name="plan">Rows of "+" and "-", separated by spaces; or "all" or "none".</param>
    static string Plan(XElement page, string plan, int columns, int rows)
    {
        var lines = plan switch
        {
            "all" => Enumerable.Repeat(new string('+', columns), rows),
            "none" => Enumerable.Repeat(new string('-', columns), rows),
            _ => plan.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries).Reverse(),
        };
        var cells = string.Concat(lines);
        if (cells.Length != columns * rows) throw new DefinitionError(page, $"\"{plan}\" is no plan of {columns} by {rows} cells");
        return string.Join(", ", cells.Select(static cell => cell == '+' ? "true" : "false"));
    }

    static string? Take(XElement element, string name)
    {
        var attribute = element.Attribute(name);
        attribute?.Remove();
        return attribute?.Value;
    }

    static string NameOf(XElement element) => element.Attribute("name")!.Value;

    static void Set(XElement element, string name, string value) => element.SetAttributeValue(name, value);

    static string Text(params float[] numbers) => string.Join(' ', numbers.Select(static number => number.ToString("0.####", CultureInfo.InvariantCulture)));
}
