using System.Globalization;
using System.Xml.Linq;

namespace Baker.Models;

/// <summary>The joints of a model with their parents and rest positions. Marker joints only name a position and deform no surface.</summary>
sealed class Skeleton
{
    readonly List<Joint> joints = [];

    public readonly record struct Joint(string Name, int Parent, Vector3 Position)
    {
        public bool IsMarker => Name.StartsWith("loc_") || Name.StartsWith("pos_");
    }

    /// <summary>A chain of joints that swings by simulation, for hair, cloth or an ornament.</summary>
    /// <param name="Joint">Index of the first joint in the chain.</param>
    /// <param name="Softness">From 0 (almost rigid) to 1 (hangs freely).</param>
    /// <param name="End">Rest position of the free end, behind the last joint.</param>
    public readonly record struct SpringBone(int Joint, float Softness, Vector3 End);

    public IReadOnlyList<Joint> Joints => joints;

    public List<SpringBone> SpringBones { get; } = [];

    /// <summary>Colliders: upright capsules that keep swinging hair and cloth out of the body. Each moves with its joint.</summary>
    public List<(int Joint, Vector3 Middle, float Radius, float Height)> Colliders { get; } = [];

    public int this[string name] => joints.FindIndex(joint => joint.Name == name) is >= 0 and var index
        ? index
        : throw new InvalidDataException($"There is no joint \"{name}\".");

    public Vector3 PositionOf(string name) => joints[this[name]].Position;

    /// <summary>Returns the last joint of the chain that begins at the given joint.</summary>
    public int LastInChain(int joint) => joints.FindIndex(other => other.Parent == joint) is >= 0 and var next ? LastInChain(next) : joint;

    /// <summary>
    /// Returns the skin weights of a point on a soft shape, such as a tail, that bends with a chain of joints. Near the border between two joints, the point
    /// follows both.
    /// </summary>
    public SkinWeights WeightsAlong(ReadOnlySpan<int> chain, Vector3 point)
    {
        var weights = new SkinWeights(chain[0]);
        var nearest = float.MaxValue;
        for (var i = 0; i < chain.Length - 1; i++)
        {
            var (from, direction) = (joints[chain[i]].Position, joints[chain[i + 1]].Position - joints[chain[i]].Position);
            var along = Vector3.Dot(point - from, direction) / direction.LengthSquared();
            // In front of the first joint and behind the last one, the chain continues in a straight line.
            var inside = Math.Clamp(along, i == 0 ? float.MinValue : 0, i == chain.Length - 2 ? float.MaxValue : 1);
            var distance = Vector3.DistanceSquared(point, from + direction * inside);
            if (distance >= nearest) continue;
            nearest = distance;
            weights = along > 0.5f || i == 0 ? SkinWeights.Blend(chain[i], chain[i + 1], Curve.Step(0.6f, 1.4f, along)) : SkinWeights.Blend(chain[i - 1], chain[i], Curve.Step(-0.4f, 0.4f, along));
        }
        return weights;
    }

    /// <summary>
    /// Sets how loosely a chain of joints swings. The text contains the name of a joint and a value from 0 (almost rigid) to 1 (hangs freely): "Tail 0.7".
    /// </summary>
    /// <param name="definition">Element that the error message names if the text is invalid.</param>
    public void SetSoftness(string text, XElement definition)
    {
        var (end, softness) = (-1, 0f);
        if (text.Split(' ') is [var name, var number] && float.TryParse(number, NumberStyles.Float, CultureInfo.InvariantCulture,
            out softness)) end = SpringBones.FindIndex(springBone => joints[springBone.Joint].Name == name);
        if (end < 0) throw new SourceError(definition, $"\"{text}\" is not a spring bone with its softness, such as \"Tail 0.4\".");
        SpringBones[end] = SpringBones[end] with { Softness = softness };
    }

    /// <summary>Returns a copy of the skeleton in which all joints, free ends and colliders have moved.</summary>
    /// <param name="move">Returns the new position of a point that follows the given joint.</param>
    public Skeleton Moved(Func<int, Vector3, Vector3> move)
    {
        var moved = new Skeleton();
        for (var i = 0; i < joints.Count; i++) moved.joints.Add(joints[i] with { Position = move(i, joints[i].Position) });
        moved.SpringBones.AddRange(SpringBones.Select(springBone => springBone with { End = move(LastInChain(springBone.Joint), springBone.End) }));
        foreach (var (joint, middle, radius, height) in Colliders)
        {
            var (top, bottom) = (move(joint, middle + Vector3.UnitY * height / 2), move(joint, middle - Vector3.UnitY * height / 2));
            moved.Colliders.Add((joint, (top + bottom) / 2, radius, top.Y - bottom.Y));
        }
        return moved;
    }

    public void Add(string name, string parent, Vector3 position) => joints.Add(new Joint(name, parent is "-" or "" ? -1 : this[parent], position));

    /// <summary>Adds a joint to a complete skeleton. A surface can only use joints in front of the markers, so this method inserts the joint there.</summary>
    public void InsertBeforeMarkers(string name, string parent, Vector3 position)
        => joints.Insert(joints.FindIndex(static joint => joint.IsMarker), new Joint(name, this[parent], position));

    /// <summary>
    /// Reads a skeleton file. Each line is a joint: name, parent or "-", x, y, z. If a chain that swings begins at the joint, two more values follow: its
    /// softness (0 to 1) and the position of its free end.
    /// A line that begins with "solid" is a collider: joint, x, y, z, radius and height. A "#" begins a comment.
    /// </summary>
    public static Skeleton Read(SourceFile file)
    {
        var skeleton = new Skeleton();
        foreach (var (i, line) in file.ReadText().Split('\n').Index())
            try
            {
                skeleton.ReadLine(line.Split('#')[0].Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries));
            }
            catch (Exception wrong) when (wrong is FormatException or InvalidDataException)
            {
                throw new SourceError(file, i + 1, wrong.Message);
            }
        return skeleton;
    }

    void ReadLine(string[] words)
    {
        if (words.Length == 0) return;
        var numbers = words.Skip(2).Select(AttributeReader.ParseNumber).ToArray();
        if (words[0] == "solid" && numbers.Length == 5) Colliders.Add((this[words[1]], new Vector3(numbers), numbers[3], numbers[4]));
        else if (numbers.Length is 3 or 7)
        {
            Add(words[0], words[1], new Vector3(numbers));
            if (numbers.Length == 7) SpringBones.Add(new SpringBone(Joints.Count - 1, numbers[3], new Vector3(numbers.AsSpan(4))));
        }
        else throw new InvalidDataException("A joint needs a name, a parent and 3 or 7 numbers. A collider needs \"solid\", a joint and 5 numbers.");
    }
}
