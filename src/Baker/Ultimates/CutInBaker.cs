using System.Globalization;
using System.Text;
using System.Xml.Linq;

namespace Baker.Ultimates;

/// <summary>
/// Converts the table of a cut-in (a full-screen animation before a strong attack) into its template, its sprites and the clip that moves them.
/// </summary>
/// <param name="draw">Returns the drawing for one copy of a part. The number of the copy starts at 0.</param>
/// <param name="pivots">Points around which the groups of a character turn, in drawing units.</param>
sealed class CutInBaker(string name, CutInTable table, Func<CutInPart, int, CutInDrawing> draw, Dictionary<string, Vector2> pivots)
{
    /// <summary>World units per UI unit.</summary>
    const float WorldUnitsPerUiUnit = 0.01f;

    const string BackgroundColor = "#120d1b", Background = "mask", Pictures = "sprite";

    /// <summary>
    /// Time until the battlefield behind the full-screen animation is completely dark, in seconds. From then on, the battlefield is not rendered.
    /// </summary>
    const float DimmingTime = 0.15f;

    /// <summary>Time before the end of the full-screen animation at which the battlefield becomes visible again, in seconds.</summary>
    const float ClosingTime = 0.2f;

    readonly StringBuilder clip = new();
    readonly CutInSprites sprites = new(name);

    public IEnumerable<Baked> Bake()
    {
        var copies = table.Parts.SelectMany(part => Enumerable.Range(0, part.Copies).Select(copy => (Part: part, Copy: copy, Drawing: draw(part, copy)))).ToArray();
        foreach (var (part, copy, drawing) in copies) sprites.Add(part, copy, drawing);
        foreach (var baked in sprites.Bake()) yield return baked;

        clip.Append(CultureInfo.InvariantCulture, $"clip Cut {table.Length}\n0 {Background} Group.Alpha 0\n{DimmingTime} {Background} Group.Alpha 1 linear\n");
        clip.Append(CultureInfo.InvariantCulture, $"{table.Length - ClosingTime} {Background} Group.Alpha 0 hold\n");
        foreach (var (time, sound, line) in table.Sounds)
        {
            clip.Append(CultureInfo.InvariantCulture, $"{time} mark {sound}\n");
            yield return Baked.Need(new AssetNeed("sound", sound, table.PlaceOf(line)));
        }
        var template = new XElement("Object", new XAttribute("name", name), new XAttribute("with", "Animator"), new XAttribute("controller", name + ".controller"), new XAttribute("size", "0 0"),
            new XElement("Image", new XAttribute("name", Background), new XAttribute("with", "Group"), new XAttribute("sprite", "plain"),
                new XAttribute("color", BackgroundColor), new XAttribute("size", "1920 1080"), new XAttribute("scale", Text(WorldUnitsPerUiUnit))),
            new XElement("Object", new XAttribute("name", Pictures), new XAttribute("size", "0 0"), CreateGroups(copies)));
        if (table.Screen is { } screen)
        {
            template.Elements().Last().Add(new XAttribute("with", "Animation"), new XAttribute("clips", name + "_screen"));
            var shake = new StringBuilder($"clip {name}_screen {Text(table.Length)}\n");
            AnimateTransform(shake, ".", screen.RowsOf(0), WorldUnitsPerUiUnit);
            yield return new Baked("clip", name + "_screen", AnimationFile.BakeClip($"{shake}", name));
        }
        yield return new Baked("template", name + ".prefab", Encoding.UTF8.GetBytes(template.ToString(SaveOptions.DisableFormatting)));
        yield return new Baked("controller", name + ".controller", AnimationFile.BakeController(name, $"{clip}"));
    }

    /// <summary>
    /// Returns the groups of the template: first all masks, then the visible parts in their order. The name of each group contains "character", because the
    /// game stretches all other groups to the shape of the screen.
    /// </summary>
    IEnumerable<XElement> CreateGroups((CutInPart Part, int Copy, CutInDrawing Drawing)[] copies)
    {
        var number = 0;
        yield return Group(copies.Where(static copy => copy.Part.IsMask).Select(CreatePart));

        var visible = copies.Where(static copy => !copy.Part.IsMask).ToArray();
        for (var i = 0; i < visible.Length;)
        {
            var (first, mask) = (i, visible[i].Part.Mask);
            while (i < visible.Length && visible[i].Part.Mask == mask) i++;
            var group = Group(visible[first..i].Select(CreatePart));
            if (mask is not null)
            {
                group.SetAttributeValue("with", "AlphaMask Cutout");
                group.SetAttributeValue("shapes", string.Join(", ", copies.Where(copy => copy.Part.IsMask && copy.Part.Name == mask).Select(static copy => $"{NameOf(copy.Part, copy.Copy)}/Shape")));
            }
            yield return group;
        }

        XElement Group(IEnumerable<XElement> parts) => new("Object",
            new XAttribute("name", $"character.{number++}"), new XAttribute("size", "0 0"), new XAttribute("scale", $"{Pair(WorldUnitsPerUiUnit, WorldUnitsPerUiUnit)} 1"), parts);
    }

    static string NameOf(CutInPart part, int copy) => $"{part.Name}_{copy}";

    XElement CreatePart((CutInPart, int, CutInDrawing) partCopy)
    {
        var (part, copy, drawing) = partCopy;
        var id = NameOf(part, copy);
        CutInRow[] rows = [.. part.RowsOf(copy)];
        // Masks have no opacity. If the table gives a mask an opacity of 0, scale the mask to 0 instead, so that it has no effect.
        AnimateTransform(clip, id, part.IsMask ? rows.Select(static row => row.Pose.Opacity > 0 ? row : row with { Pose = row.Pose with { ScaleX = 0, ScaleY = 0 } }) : rows, 1);
        if (part.IsMask && rows[0].Time > 0) clip.Append(CultureInfo.InvariantCulture, $"0 {id} scale 0 0 1\n{rows[0].Time} {id} scale {rows[0].Pose.ScaleX} {rows[0].Pose.ScaleY} 1 hold\n");
        if (!part.IsMask) AnimateOpacity(id, rows);

        var partPivot = CutInSprites.PivotOf(part, drawing);
        return new XElement("Group", new XAttribute("name", id), new XAttribute("size", "0 0"),
            drawing.Layers.Select(layer => (Layer: layer, Sprite: sprites.FindSprite(drawing, layer))).Where(static sprite => sprite.Sprite.Key != "").Select(sprite =>
        {
            var (layer, (key, area)) = sprite;
            var pivot = layer.Joint is { } joint ? pivots.GetValueOrDefault(joint, partPivot) : new Vector2(area.MidX, area.MidY);
            var image = new XElement("Image",
                new XAttribute("name", part.IsMask ? "Shape" : layer.Joint is null ? "Picture" : $"{id}.{layer.Joint}"),
                new XAttribute("sprite", key),
                new XAttribute("at", Pair((pivot.X - partPivot.X) * drawing.Size, (partPivot.Y - pivot.Y) * drawing.Size)),
                new XAttribute("pivot", Pair((pivot.X - area.Left) / area.Width, (area.Bottom - pivot.Y) / area.Height)),
                new XAttribute("size", Pair(area.Width * drawing.Size, area.Height * drawing.Size)),
                new XAttribute("color", part.Tint), new XAttribute("takes-hits", "false"));
            if (part.IsMask) image.Add(new XAttribute("Image.enabled", "false"));
            if (layer.Joint is not null && part.Joints[layer.Joint] is var moved)
            {
                image.Add(new XAttribute("with", "Group"));
                AnimateTransform(clip, $"{id}.{layer.Joint}", moved.Rows, drawing.Size);
                AnimateOpacity($"{id}.{layer.Joint}", moved.Rows);
            }
            return image;
        }));
    }

    static void AnimateTransform(StringBuilder clip, string part, IEnumerable<CutInRow> rows, float unit)
    {
        foreach (var (time, pose, ease) in rows)
            clip.Append(CultureInfo.InvariantCulture, $"{time} {part} move {pose.X * unit} {pose.Y * unit} turn 0 0 {pose.Angle} scale {pose.ScaleX} {pose.ScaleY} 1 {ease}\n");
    }

    /// <summary>Animates the opacity of a part. The part is invisible before the time of its first row in the table.</summary>
    void AnimateOpacity(string part, IReadOnlyList<CutInRow> rows)
    {
        if (rows[0].Time > 0) clip.Append(CultureInfo.InvariantCulture, $"0 {part} Group.Alpha 0\n");
        for (var i = 0; i < rows.Count; i++) clip.Append(CultureInfo.InvariantCulture, $"{rows[i].Time} {part} Group.Alpha {rows[i].Pose.Opacity} {(i == 0 ? "hold" : rows[i].Ease)}\n");
    }

    static string Pair(float x, float y) => $"{Text(x)} {Text(y)}";

    static string Text(float number) => number.ToString("0.####", CultureInfo.InvariantCulture);
}
