using System.Globalization;
using System.Text.RegularExpressions;

namespace Baker.Sounds;

/// <summary>A sound effect as it is written: layers that sound together, in a space.</summary>
sealed partial record Recipe(string Name, List<Layer> Layers)
{
    public double Room { get; private set; } = 20;
    public double Hall { get; private set; }

    /// <summary>Loudness in dB beside the other effects.</summary>
    public double Loud { get; private set; }

    /// <summary>How often it is made, each time a little differently, for what is heard often.</summary>
    public int Takes { get; private set; } = 1;

    /// <summary>Whether music steps back for it.</summary>
    public bool Leads { get; private set; }

    /// <summary>Whether it has two channels: what is all around, and what is announced. Anything else has a place in the world.</summary>
    public bool IsWide => Leads || Loop > 0;

    /// <summary>Seconds after which the sound of a place begins anew, without a seam; 0 for what is played once.</summary>
    public double Loop { get; private set; }

    /// <param name="singers">Whose names a line may begin with.</param>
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
                else if (words[0] == "loud") recipe.Loud = Number(words[1]);
                else if (words[0] == "takes") recipe.Takes = (int)Number(words[1]);
                else if (words[0] == "loop") recipe.Loop = Number(words[1]);
                else if (words[0] == "leads") recipe.Leads = true;
                else if (words[0][^1] != ':') recipe.Layers.Add(ReadLayer(words));
                else if (words is [_, "sing", ..] && singers.FirstOrDefault(singer => singer.Name + ':' == words[0]) is { } singer)
                    recipe.Layers.Add(ReadLayer(words[1..]) with { Singer = singer.Name });
                else throw new FormatException($"nobody sings as {words[0]}");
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
        if (!Fits(layer.Kind, layer.What)) throw new FormatException($"cannot read {string.Join(' ', words[..first])}");

        for (var i = first; i < words.Length; i += 2)
        {
            if (!options.TryGetValue(words[i], out var option)) throw new FormatException($"unknown word {words[i]}");
            option.SetValue(layer, Convert.ChangeType(Number(words[i + 1]), option.PropertyType));
        }
        return layer;
    }

    static bool Fits(string kind, string[] what) => kind switch
    {
        "noise" or "tone" => what.Length == 1,
        "sing" => what.Length == 2,
        "play" => what.Length > 1 && Orchestra.Find(what[0]) != null && what[1..].All(note => NoteName().IsMatch(note)),
        _ => false,
    };

    [GeneratedRegex("^[A-G][b#]?[0-9]$")]
    private static partial Regex NoteName();

    static double Number(string word) => double.Parse(word, CultureInfo.InvariantCulture);
}
