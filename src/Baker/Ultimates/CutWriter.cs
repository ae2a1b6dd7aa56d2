/*
 * Turns a parsed table into baked assets: sprites, an optional clip that moves the screen, a
 * template and its controller. Bake first registers the drawing of every copy and bakes the
 * sprites, because the template needs their keys and areas. Building the template's XML also runs
 * Groups and Write, which append the movement of each copy to the shared clip text. So the
 * controller, which is made of that text, comes last. The clip and the sprites pile up in fields,
 * so one object serves one call of Bake.
 */
using System.Globalization;
using System.Text;
using System.Xml.Linq;

namespace Baker.Ultimates;

/// <summary>Makes a template of a table: its drawings as pictures, and a clip that moves them.</summary>
/// <param name="draw">Finds the drawing of one of several alike.</param>
/// <param name="pivots">The points that the groups of a person turn about.</param>
sealed class CutWriter(string name, CutTable table, Func<CutPart, int, CutPicture> draw, Dictionary<string, Vector2> pivots)
{
    /// <summary>The template is laid out in units of the world, a hundred of the interface.</summary>
    const float Unit = 0.01f;

    /// <summary>
    /// Clip lines find their objects by name, so the veil has the same constant in the template and
    /// in the clip.
    /// </summary>
    const string Dark = "#120d1b", Veil = "mask", Pictures = "sprite";

    /// <summary>How fast it grows dark round the picture, behind which nothing is drawn meanwhile, and how long before its end the field is seen again.</summary>
    const float DimmingTime = 0.15f, ClosingTime = 0.2f;

    readonly StringBuilder clip = new();
    readonly CutSprites sprites = new(name);

    public IEnumerable<Baked> Bake()
    {
        // Lists one entry for each copy, in the order of the parts; a part with "times 3" gives
        // the copies 0, 1 and 2. The array keeps draw from being called again each time the list
        // is walked.
        var copies = table.Parts.SelectMany(part => Enumerable.Range(0, part.Times).Select(copy => (Part: part, Copy: copy, Drawing: draw(part, copy)))).ToArray();
        foreach (var (part, copy, drawing) in copies) sprites.Add(part, copy, drawing);
        foreach (var baked in sprites.Bake()) yield return baked;

        // With a length of 3, the veil is clear at 0, full at 0.15 and clear again at 2.8.
        clip.Append(CultureInfo.InvariantCulture, $"clip Cut {table.Length}\n0 {Veil} Group.Alpha 0\n{DimmingTime} {Veil} Group.Alpha 1 linear\n");
        clip.Append(CultureInfo.InvariantCulture, $"{table.Length - ClosingTime} {Veil} Group.Alpha 0 hold\n");
        foreach (var (time, sound, line) in table.Sounds)
        {
            clip.Append(CultureInfo.InvariantCulture, $"{time} mark {sound}\n");
            yield return Baked.Need(new AssetNeed("sound", sound, table.PlaceOf(line)));
        }
        // The XElement constructor walks through Groups at once, and this fills the clip with the
        // movement of all copies.
        var template = new XElement("Object", new XAttribute("name", name), new XAttribute("with", "Animator"), new XAttribute("controller", name + ".controller"), new XAttribute("size", "0 0"),
            new XElement("Image", new XAttribute("name", Veil), new XAttribute("with", "Group"), new XAttribute("sprite", "plain"),
                new XAttribute("color", Dark), new XAttribute("size", "1920 1080"), new XAttribute("scale", Text(Unit))),
            new XElement("Object", new XAttribute("name", Pictures), new XAttribute("size", "0 0"), Groups(copies)));
        if (table.Screen is { } screen)
        {
            // Relies on the object with the pictures being the last child of the template.
            template.Elements().Last().Add(new XAttribute("with", "Animation"), new XAttribute("clips", name + "_screen"));
            var shake = new StringBuilder($"clip {name}_screen {Text(table.Length)}\n");
            // The screen has a clip of its own, where "." stands in place of a part's name. Its
            // offsets become world units, 30 to 0.3, and the opacity in its rows is not used.
            Move(shake, ".", screen.RowsOf(0), Unit);
            yield return new Baked("clip", name + "_screen", AnimationFile.BakeClip($"{shake}", name));
        }
        yield return new Baked("template", name + ".prefab", Encoding.UTF8.GetBytes(template.ToString(SaveOptions.DisableFormatting)));
        yield return new Baked("controller", name + ".controller", AnimationFile.BakeController(name, $"{clip}"));
    }

    /// <summary>The openings first, and then what is seen, in its order. Their names say that they keep their shape on any screen.</summary>
    IEnumerable<XElement> Groups((CutPart Part, int Copy, CutPicture Drawing)[] copies)
    {
        // Counts on through all groups. The openings take character.0, even if there are none.
        var number = 0;
        yield return Group(copies.Where(static copy => copy.Part.IsMask).Select(Write));

        var seen = copies.Where(static copy => !copy.Part.IsMask).ToArray();
        for (var i = 0; i < seen.Length;)
        {
            // Neighbours with the same opening share a group, and a change starts a new one, which
            // keeps the order from back to front. Parts inside none, none, a, a, none give three
            // groups.
            var (first, mask) = (i, seen[i].Part.Inside);
            while (i < seen.Length && seen[i].Part.Inside == mask) i++;
            var group = Group(seen[first..i].Select(Write));
            if (mask is not null)
            {
                group.SetAttributeValue("with", "AlphaMask Cutout");
                // Names every copy of the opening by its path, such as "moon_0/Shape". This must
                // match the names that Write gives.
                group.SetAttributeValue("shapes", string.Join(", ", copies.Where(copy => copy.Part.IsMask && copy.Part.Name == mask).Select(static copy => $"{NameOf(copy.Part, copy.Copy)}/Shape")));
            }
            yield return group;
        }

        // The scale turns interface units into world units for all that is inside, so Write moves
        // its parts with a unit of 1.
        XElement Group(IEnumerable<XElement> parts) => new("Object",
            new XAttribute("name", $"character.{number++}"), new XAttribute("size", "0 0"), new XAttribute("scale", $"{Pair(Unit, Unit)} 1"), parts);
    }

    static string NameOf(CutPart part, int copy) => $"{part.Name}_{copy}";

    XElement Write((CutPart, int, CutPicture) one)
    {
        var (part, copy, drawing) = one;
        var id = NameOf(part, copy);
        CutRow[] rows = [.. part.RowsOf(copy)];
        // An opening has no opacity. While it is not there, it is closed.
        Move(clip, id, part.IsMask ? rows.Select(static row => row.Pose.Opacity > 0 ? row : row with { Pose = row.Pose with { ScaleX = 0, ScaleY = 0 } }) : rows, 1);
        // An opening that starts at 0.5 is closed at 0 and takes the scale of its first row at
        // 0.5.
        if (part.IsMask && rows[0].Time > 0) clip.Append(CultureInfo.InvariantCulture, $"0 {id} scale 0 0 1\n{rows[0].Time} {id} scale {rows[0].Pose.ScaleX} {rows[0].Pose.ScaleY} 1 hold\n");
        if (!part.IsMask) Fade(id, rows);

        var about = CutSprites.AboutOf(part, drawing);
        return new XElement("Group", new XAttribute("name", id), new XAttribute("size", "0 0"),
            drawing.Layers.Select(layer => (Layer: layer, Sprite: sprites.Of(drawing, layer))).Where(static shown => shown.Sprite.Key != "").Select(shown =>
        {
            var (layer, (key, area)) = shown;
            // A joint turns about the point of its group, or about that of the whole part if the
            // group has none. Other layers use the middle of their area.
            var pivot = layer.Joint is { } joint ? pivots.GetValueOrDefault(joint, about) : new Vector2(area.MidX, area.MidY);
            // Y grows downwards in the drawing and upwards in the template, hence the swapped
            // differences. With about (100, 400), pivot (150, 300) and size 0.5, "at" is 25 50. In
            // an area with left 100, bottom 400 and both sides 200, "pivot" is 0.25 0.5.
            var image = new XElement("Image",
                new XAttribute("name", part.IsMask ? "Shape" : layer.Joint is null ? "Picture" : $"{id}.{layer.Joint}"),
                new XAttribute("sprite", key),
                new XAttribute("at", Pair((pivot.X - about.X) * drawing.Size, (about.Y - pivot.Y) * drawing.Size)),
                new XAttribute("pivot", Pair((pivot.X - area.Left) / area.Width, (area.Bottom - pivot.Y) / area.Height)),
                new XAttribute("size", Pair(area.Width * drawing.Size, area.Height * drawing.Size)),
                new XAttribute("color", part.Tint), new XAttribute("takes-hits", "false"));
            if (part.IsMask) image.Add(new XAttribute("Image.enabled", "false"));
            if (layer.Joint is not null && part.Joints[layer.Joint] is var moved)
            {
                image.Add(new XAttribute("with", "Group"));
                // Rows of a joint count in units of the drawing, so its size scales them as it
                // does the layer's place.
                Move(clip, $"{id}.{layer.Joint}", moved.Rows, drawing.Size);
                Fade($"{id}.{layer.Joint}", moved.Rows);
            }
            return image;
        }));
    }

    static void Move(StringBuilder clip, string part, IEnumerable<CutRow> rows, float unit)
    {
        // Only the offsets depend on the unit; angle and scale are written as they are.
        foreach (var (time, pose, ease) in rows)
            clip.Append(CultureInfo.InvariantCulture, $"{time} {part} move {pose.X * unit} {pose.Y * unit} turn 0 0 {pose.Angle} scale {pose.ScaleX} {pose.ScaleY} 1 {ease}\n");
    }

    /// <summary>Nothing is there before its first moment.</summary>
    void Fade(string part, IReadOnlyList<CutRow> rows)
    {
        // Needs at least one row.
        if (rows[0].Time > 0) clip.Append(CultureInfo.InvariantCulture, $"0 {part} Group.Alpha 0\n");
        // The first row always gets "hold" in place of its own ease, so that the opacity does not
        // creep up from the 0 written above.
        for (var i = 0; i < rows.Count; i++) clip.Append(CultureInfo.InvariantCulture, $"{rows[i].Time} {part} Group.Alpha {rows[i].Pose.Opacity} {(i == 0 ? "hold" : rows[i].Ease)}\n");
    }

    static string Pair(float x, float y) => $"{Text(x)} {Text(y)}";

    /// <summary>
    /// Rounds to four decimals, with a point in any culture.
    /// </summary>
    static string Text(float number) => number.ToString("0.####", CultureInfo.InvariantCulture);
}
