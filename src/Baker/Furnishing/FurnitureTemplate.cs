using System.Globalization;
using System.Xml;
using System.Xml.Linq;
using Baker.Models;

namespace Baker.Furnishing;

/// <summary>
/// Converts definition files of furniture and rooms into templates. A piece of furniture gets a collider of its size. Each of its spots (places to sit, lie or
/// stand) becomes a position at which a character uses the furniture.
/// </summary>
static class FurnitureTemplate
{
    /// <summary>Name of an invisible surface in the definition file. It cuts a hole into the wall, for example for a window.</summary>
    public const string HoleSurface = "Hole";

    /// <summary>Names of the templates that the converted furniture can use, although its definition file does not name them.</summary>
    public static readonly string[] Templates = ["Hole", "Step", "GroundShade"];

    // Width and depth of a grid cell in a room, in meters.
    const float CellSize = 0.5f;

    // Height of furniture whose attribute "height" is 1, in meters.
    const float HeightStep = 0.1f;

    // Height of the shadow along walls, in meters.
    const float WallShadowHeight = 0.012f;

    // Height of the shadow below furniture, in meters. The shadow has to be above carpets.
    const float FurnitureShadowHeight = 0.046f;

    // The three walls on which furniture can hang. For each: the attribute that says which cells of its grid can be used, and the number of columns and rows of
    // the grid.
    static readonly (string Setting, int Columns, int Rows)[] wallGrids = [("stackPoints", 16, 6), ("stackPointsWL", 10, 6), ("stackPointsWR", 10, 6)];

    /// <summary>Returns the text of the template. Its elements keep their line numbers, so that errors name the line in the definition file.</summary>
    public static string Convert(SourceFile file)
    {
        var definition = file.ReadXml(LoadOptions.PreserveWhitespace);
        var hasHole = definition.Descendants().Any(static shape => shape.Attribute("surface")?.Value == HoleSurface);
        foreach (var shape in definition.Elements().Where(static element => ShapeBuilder.IsShape(element)).ToArray()) shape.Remove();
        var kind = definition.Name.LocalName;
        definition.Name = "Object";
        if (kind == "Furniture")
        {
            SourceError.Locate(definition, () => ConvertFurniture(definition, file.Name));
            if (hasHole) definition.Add(CreateUse("Hole", ("name", HoleSurface), ("mesh", file.Name + "_hole"), ("Beyond.mesh", file.Name + "_hole")));
        }
        else if (kind == "Room") ConvertRoom(definition, file.Name);
        else throw new SourceError(definition, $"<{kind}> is not furniture. Use Furniture, Room, Shape or Part.");
        return new string('\n', ((IXmlLineInfo)definition).LineNumber - 1) + definition.ToString(SaveOptions.DisableFormatting);
    }

    static void ConvertFurniture(XElement definition, string name)
    {
        if (AttributeReader.ParseNumbers(TakeAttribute(definition, "cells") ?? "") is not [var columns, var rows]) throw new SourceError(definition, "<Furniture> needs cells=\"columns rows\".");
        var height = AttributeReader.ParseNumber(TakeAttribute(definition, "height") ?? "0");
        var spots = definition.Elements("Spot").ToArray();
        foreach (var (i, spot) in spots.Index()) SourceError.Locate(spot, () => ConvertSpot(spot, $"Spot{i + 1}"));

        // The collider is a little smaller than the grid cells of the furniture. Otherwise, it would block the neighboring cells.
        var size = new Vector3(columns * CellSize - 0.04f, MathF.Max(height * HeightStep, 0.02f), rows * CellSize - 0.04f);
        var center = new Vector3(0, size.Y / 2, 0);
        var isOnWall = TakeAttribute(definition, "on") == "wall";
        if (isOnWall) (size, center) = (new Vector3(size.X, size.Z, size.Y), new Vector3(0, 0, size.Y / 2));
        SetAttribute(definition, "with", $"Item BoxCollider {(spots.Length > 0 ? "InteractableFurniture" : "")} {TakeAttribute(definition, "with")}");
        // The player can drop characters on furniture with spots, which are places to sit, lie or stand. Furniture without spots fades when it hides a
        // character.
        SetAttribute(definition, "layer", spots.Length > 0 ? "MovableObject2" : "MovableObject1");
        SetAttribute(definition, "dimensions", Text(columns, rows));
        SetAttribute(definition, "gridHeight", Text(height));
        SetAttribute(definition, "stackPoints", ConvertPlan(definition, TakeAttribute(definition, "tops") ?? "none", (int)columns, (int)rows));
        SetAttribute(definition, "BoxCollider.size", Text(size.X, size.Y, size.Z));
        SetAttribute(definition, "BoxCollider.center", Text(center.X, center.Y, center.Z));
        if (!isOnWall && height > 1) definition.AddFirst(CreateShadow(new Vector3(0, FurnitureShadowHeight, 0), size.X, size.Z));
        if (spots.Length > 0)
        {
            SetAttribute(definition, "interactPoints", string.Join(", ", spots.Select(NameOf)));
            SetAttribute(definition, "triggerPoints", string.Join(", ", spots.SelectMany(spot => spot.Elements().Select(step => $"{NameOf(spot)}/{NameOf(step)}"))));
        }
        definition.AddFirst(new XElement("MeshRenderer", new XAttribute("name", "Root"), new XAttribute("mesh", name), new XAttribute("sharedMaterials", "furniture.mat")));
    }

    /// <summary>Converts a floor, a wall, a corridor, or the landscape outside of a window. Its mesh is on the root object of the template.</summary>
    static void ConvertRoom(XElement definition, string name)
    {
        var masks = wallGrids.Select(wall => TakeAttribute(definition, wall.Setting)).ToArray();
        var isWall = TakeAttribute(definition, "wall") == "true";
        SetAttribute(definition, "with", $"MeshRenderer {(isWall ? "Item" : "")} {TakeAttribute(definition, "with")}");
        SetAttribute(definition, "MeshRenderer.mesh", name);
        SetAttribute(definition, "MeshRenderer.sharedMaterials", TakeAttribute(definition, "material") ?? (isWall ? "wall.mat" : "floor.mat"));
        if (!isWall) return;
        definition.Add(CreateShadow(new Vector3(0, WallShadowHeight, 2.5f), 8, 0.3f), CreateShadow(new Vector3(-4, WallShadowHeight, 0), 0.3f, 5),
            CreateShadow(new Vector3(4, WallShadowHeight, 0), 0.3f, 5));
        SetAttribute(definition, "dimensions", "1 1");
        for (var i = 0; i < wallGrids.Length; i++) SetAttribute(definition, wallGrids[i].Setting, ConvertPlan(definition, masks[i] ?? "all", wallGrids[i].Columns, wallGrids[i].Rows));
    }

    /// <summary>Returns a soft shadow on the floor.</summary>
    /// <param name="at">Center of the shadow, in meters.</param>
    /// <param name="width">Size along x of the object that casts the shadow, in meters.</param>
    /// <param name="depth">Size along z of the object that casts the shadow, in meters.</param>
    static XElement CreateShadow(Vector3 at, float width, float depth)
    {
        const float dark = 0.64f;
        return CreateUse("GroundShade", ("at", Text(at.X, at.Y, at.Z)), ("scale", Text(width / dark, depth / dark, 1)));
    }

    /// <summary>
    /// Converts a spot (a place to sit, lie or stand) into an interaction point. Its steps are the positions on the floor from which a character reaches the
    /// spot.
    /// </summary>
    static void ConvertSpot(XElement spot, string name)
    {
        var at = new Vector3(AttributeReader.ParseNumbers(spot.Attribute("at")?.Value ?? "0 0 0", 3));
        var yaw = AttributeReader.ParseNumber(TakeAttribute(spot, "turn") ?? "0");
        var steps = AttributeReader.ParseRows(TakeAttribute(spot, "steps") ?? throw new SourceError(spot, "<Spot> needs steps=\"x z, x z\", the positions from which a character gets there."), 2);
        for (var i = 0; i < steps.Length; i++)
        {
            // The steps are positions on the floor from which a character reaches the spot. In the definition file, they are relative to the furniture; in the
            // template, they are relative to the spot.
            var position = Vector3.Transform(new Vector3(steps[i][0], 0, steps[i][1]) - at, Angles.ToRotation(new Vector3(0, -yaw, 0)));
            spot.Add(CreateUse("Step", ("id", "triggerPoints"), ("name", $"Step{i + 1}"), ("at", Text(position.X, position.Y, position.Z)), ("interactPoint", name)));
        }

        spot.Name = "InteractPoint";
        SetAttribute(spot, "name", name);
        SetAttribute(spot, "angles", Text(0, yaw, 0));
        SetAttribute(spot, "personalAnim", TakeAttribute(spot, "does") ?? throw new SourceError(spot, "<Spot> needs does=\"Sit, SitTea\", the animations of a character there."));
        if (TakeAttribute(spot, "together") is not { } together) return;
        SetAttribute(spot, "interactAnim", together);
        SetAttribute(spot, "interactAnimPriority", string.Join(", ", together.Split(',').Select(static _ => "0")));
    }

    static XElement CreateUse(string template, params (string Name, string Value)[] settings)
        => new("Use", new XAttribute("template", template), settings.Select(static setting => new XAttribute(setting.Name, setting.Value)));

    /// <summary>
    /// Converts the plan of a grid into a list of "true" and "false". The order of the rows is reversed, because a plan begins with the farthest row and a grid
    /// with the nearest one.
    /// </summary>
    /// <param name="plan">Rows of "+" and "-", separated by spaces; or "all" or "none".</param>
    static string ConvertPlan(XElement definition, string plan, int columns, int rows)
    {
        var lines = plan switch
        {
            "all" => Enumerable.Repeat(new string('+', columns), rows),
            "none" => Enumerable.Repeat(new string('-', columns), rows),
            _ => plan.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries).Reverse(),
        };
        var cells = string.Concat(lines);
        if (cells.Length != columns * rows) throw new SourceError(definition, $"\"{plan}\" is not a plan with {columns} columns and {rows} rows.");
        return string.Join(", ", cells.Select(static cell => cell == '+' ? "true" : "false"));
    }

    static string? TakeAttribute(XElement element, string name)
    {
        var attribute = element.Attribute(name);
        attribute?.Remove();
        return attribute?.Value;
    }

    static string NameOf(XElement element) => element.Attribute("name")!.Value;

    static void SetAttribute(XElement element, string name, string value) => element.SetAttributeValue(name, value);

    static string Text(params float[] numbers) => string.Join(' ', numbers.Select(static number => number.ToString("0.####", CultureInfo.InvariantCulture)));
}
