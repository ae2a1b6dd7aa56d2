using System.Globalization;
using System.Text.RegularExpressions;

namespace Baker.Sounds;

/// <summary>The definition of a sound effect: layers that play together, and their reverb.</summary>
sealed partial record Recipe(string Name, List<Layer> Layers)
{
    /// <summary>Volume of the reverb of a small room, in percent.</summary>
    public double Room { get; private set; } = 20;

    /// <summary>Volume of the reverb of a concert hall, in percent.</summary>
    public double Hall { get; private set; }

    /// <summary>Loudness compared to other effects, in dB.</summary>
    public double LoudnessOffset { get; private set; }

    /// <summary>Number of variations. Sounds that are played often have several.</summary>
    public int VariationCount { get; private set; } = 1;

    /// <summary>True if music gets quieter while the sound plays.</summary>
    public bool LowersMusic { get; private set; }

    /// <summary>True for two channels, left and right. Other effects have one channel, because the client plays them at a position in the scene.</summary>
    public bool IsStereo => LowersMusic || LoopLength > 0;

    /// <summary>Length of a background sound that loops, in seconds; 0 for an effect that plays once.</summary>
    public double LoopLength { get; private set; }

    /// <summary>Reads a recipe.</summary>
    /// <param name="singers">Voices that can have their own lines in the recipe.</param>
    public static Recipe Read(SourceFile file, params IEnumerable<Singer> singers)
    {
        var recipe = new Recipe(file.Name, []);
        var row = 0;
        foreach (var line in file.ReadText().Split('\n'))
        {
            row++;
            var words = line.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0 || words[0][0] == '#') continue;
            try
            {
                if (words[0] == "room") recipe.Room = Number(words[1]);
                else if (words[0] == "hall") recipe.Hall = Number(words[1]);
                else if (words[0] == "loud") recipe.LoudnessOffset = Number(words[1]);
                else if (words[0] == "takes") recipe.VariationCount = (int)Number(words[1]);
                else if (words[0] == "loop") recipe.LoopLength = Number(words[1]);
                else if (words[0] == "leads") recipe.LowersMusic = true;
                else if (words[0][^1] != ':') recipe.Layers.Add(ReadLayer(words));
                else if (words is [_, "sing", ..] && singers.FirstOrDefault(singer => singer.Name + ':' == words[0]) is { } singer)
                    recipe.Layers.Add(ReadLayer(words[1..]) with { Singer = singer.Name });
                else throw new FormatException($"There is no voice \"{words[0].TrimEnd(':')}\" in singers.txt, or the line doesn't start with \"sing\".");
            }
            catch (Exception problem) when (problem is FormatException or ArgumentException or IndexOutOfRangeException)
            {
                throw new SourceError(file, row, problem.Message);
            }
        }
        return recipe;
    }

    static Layer ReadLayer(string[] words)
    {
        var options = typeof(Layer).GetProperties().Where(property => property.PropertyType.IsPrimitive)
            .ToDictionary(property => property.Name.ToLowerInvariant());
        var first = Array.FindIndex(words, options.ContainsKey);
        if (first < 0) first = words.Length;

        var layer = new Layer(words[0], words[1..first]);
        if (!Fits(layer.Kind, layer.What)) throw new FormatException($"Cannot read \"{string.Join(' ', words[..first])}\".");
        // Check frequencies and letters already here. They are needed later, but the line number for an error message is only known here.
        if (layer.Kind != "play") _ = new Curve(layer.What[^1]);
        if (layer.Kind == "sing") _ = layer.What[0].Select(Letter.Of).Count();

        for (var i = first; i < words.Length; i += 2)
        {
            if (!options.TryGetValue(words[i], out var option)) throw new FormatException($"Unknown option \"{words[i]}\".");
            option.SetValue(layer, Convert.ChangeType(Number(words[i + 1]), option.PropertyType));
        }
        return layer;
    }

    static bool Fits(string kind, string[] what) => kind switch
    {
        "noise" or "tone" => what.Length == 1,
        "sing" => what.Length == 2,
        "play" => what.Length > 1 && Orchestra.Find(what[0]) is not null && what[1..].All(note => NoteName().IsMatch(note)),
        _ => false,
    };

    [GeneratedRegex("^[A-G][b#]?[0-9]$")]
    private static partial Regex NoteName();

    static double Number(string word) => double.Parse(word, NumberStyles.Float, CultureInfo.InvariantCulture);
}
