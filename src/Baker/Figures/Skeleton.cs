using System.Globalization;
using System.Xml.Linq;

namespace Baker.Figures;

/// <summary>Joints by name, each with its parent and its place at rest. Joints that only mark a place carry no surface.</summary>
sealed class Skeleton
{
    readonly List<Joint> joints = [];

    public readonly record struct Joint(string Name, int Parent, Vector3 Place)
    {
        public bool IsMarker => Name.StartsWith("loc_") || Name.StartsWith("pos_");
    }

    /// <summary>What trails behind from a joint on: hair, cloth, a chain.</summary>
    /// <param name="Softness">From 0, which hardly gives way, to 1, which hangs like a rag.</param>
    /// <param name="End">Where its end hangs at rest.</param>
    public readonly record struct Loose(int Joint, float Softness, Vector3 End);

    public IReadOnlyList<Joint> Joints => joints;

    public List<Loose> LooseEnds { get; } = [];

    /// <summary>What loose things keep out of: upright capsules that move with their joints.</summary>
    public List<(int Joint, Vector3 Middle, float Radius, float Height)> Solids { get; } = [];

    public int this[string name] => joints.FindIndex(joint => joint.Name == name) is >= 0 and var index
        ? index
        : throw new InvalidDataException($"There is no joint \"{name}\".");

    public Vector3 Place(string name) => joints[this[name]].Place;

    /// <summary>Where the row of joints ends that hangs on one.</summary>
    public int LastBelow(int joint) => joints.FindIndex(other => other.Parent == joint) is >= 0 and var next ? LastBelow(next) : joint;

    /// <summary>A point of something soft hangs on that joint of a row whose part of the way it lies beside, and near the next one on both.</summary>
    public Hold HoldAlong(ReadOnlySpan<int> row, Vector3 point)
    {
        var hold = new Hold(row[0]);
        var nearest = float.MaxValue;
        for (var i = 0; i < row.Length - 1; i++)
        {
            var (from, way) = (joints[row[i]].Place, joints[row[i + 1]].Place - joints[row[i]].Place);
            var along = Vector3.Dot(point - from, way) / way.LengthSquared();
            // Beyond its ends the row goes straight on.
            var inside = Math.Clamp(along, i == 0 ? float.MinValue : 0, i == row.Length - 2 ? float.MaxValue : 1);
            var distance = Vector3.DistanceSquared(point, from + way * inside);
            if (distance >= nearest) continue;
            nearest = distance;
            hold = along > 0.5f || i == 0 ? Hold.Between(row[i], row[i + 1], Curve.Step(0.6f, 1.4f, along)) : Hold.Between(row[i - 1], row[i], Curve.Step(-0.4f, 0.4f, along));
        }
        return hold;
    }

    /// <summary>Lets what hangs on a joint swing more or less: "Tail 0.7".</summary>
    public void Loosen(string text, XElement page)
    {
        var end = text.Split(' ') is [var name, _] ? LooseEnds.FindIndex(loose => joints[loose.Joint].Name == name) : -1;
        if (end < 0) throw new PageError(page, $"Nothing hangs as \"{text}\" says; write \"Tail 0.4\"");
        LooseEnds[end] = LooseEnds[end] with { Softness = Page.Numbers(text[(text.IndexOf(' ') + 1)..])[0] };
    }

    /// <summary>The same joints at other places, with whatever hangs on them.</summary>
    public Skeleton Moved(Func<int, Vector3, Vector3> move)
    {
        var moved = new Skeleton();
        for (var i = 0; i < joints.Count; i++) moved.joints.Add(joints[i] with { Place = move(i, joints[i].Place) });
        moved.LooseEnds.AddRange(LooseEnds.Select(loose => loose with { End = move(LastBelow(loose.Joint), loose.End) }));
        foreach (var (joint, middle, radius, height) in Solids)
        {
            var (top, bottom) = (move(joint, middle + Vector3.UnitY * height / 2), move(joint, middle - Vector3.UnitY * height / 2));
            moved.Solids.Add((joint, (top + bottom) / 2, radius, top.Y - bottom.Y));
        }
        return moved;
    }

    public void Add(string name, string parent, Vector3 place) => joints.Add(new Joint(name, parent is "-" or "" ? -1 : this[parent], place));

    /// <summary>
    /// One joint a line: name, parent or "-", x, y, z; and if it hangs loosely, how softly and where its end is.
    /// A line "solid" has a joint, x, y, z, a radius and a height. A "#" begins a comment.
    /// </summary>
    public static Skeleton Read(string text)
    {
        var skeleton = new Skeleton();
        foreach (var line in text.Split('\n'))
        {
            var words = line.Split('#')[0].Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0) continue;
            var numbers = words.Skip(2).Select(word => float.Parse(word, CultureInfo.InvariantCulture)).ToArray();
            if (words[0] == "solid" && numbers.Length == 5)
            {
                skeleton.Solids.Add((skeleton[words[1]], new Vector3(numbers), numbers[3], numbers[4]));
                continue;
            }
            if (numbers.Length is not (3 or 7)) throw new InvalidDataException($"\"{line}\" is no joint.");
            skeleton.Add(words[0], words[1], new Vector3(numbers));
            if (numbers.Length == 7) skeleton.LooseEnds.Add(new Loose(skeleton.Joints.Count - 1, numbers[3], new Vector3(numbers.AsSpan(4))));
        }
        return skeleton;
    }
}
