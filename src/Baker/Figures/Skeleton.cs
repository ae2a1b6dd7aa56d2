using System.Globalization;

namespace Baker.Figures;

/// <summary>Joints by name, each with its parent and its place at rest. Joints that only mark a place carry no surface.</summary>
sealed class Skeleton
{
    readonly List<Joint> joints = [];

    public readonly record struct Joint(string Name, int Parent, Vector3 Place)
    {
        public bool IsMarker => Name.StartsWith("loc_") || Name.StartsWith("pos_");
    }

    public IReadOnlyList<Joint> Joints => joints;

    public int this[string name] => joints.FindIndex(joint => joint.Name == name) is >= 0 and var index
        ? index
        : throw new InvalidDataException($"There is no joint \"{name}\".");

    public Vector3 Place(string name) => joints[this[name]].Place;

    public void Add(string name, string parent, Vector3 place) => joints.Add(new Joint(name, parent is "-" or "" ? -1 : this[parent], place));

    /// <summary>One joint a line: name, parent or "-", x, y, z. A "#" begins a comment.</summary>
    public static Skeleton Read(string text)
    {
        var skeleton = new Skeleton();
        foreach (var line in text.Split('\n'))
        {
            var words = line.Split('#')[0].Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0) continue;
            if (words.Length != 5) throw new InvalidDataException($"\"{line}\" is no joint.");
            skeleton.Add(words[0], words[1], new Vector3(Number(words[2]), Number(words[3]), Number(words[4])));
        }
        return skeleton;

        static float Number(string word) => float.Parse(word, CultureInfo.InvariantCulture);
    }
}
