using System.Globalization;

namespace Baker.Movies;

/// <summary>A movie or poster as its definition file describes it: a list of shots, each with its layers from back to front.</summary>
sealed record MovieScript(List<Shot> Shots)
{
    /// <summary>Width of a poster, in UI units.</summary>
    public const int PosterWidth = 1200;

    /// <summary>Height of a poster, in UI units.</summary>
    public const int PosterHeight = 612;

    public double Seconds => Shots.Sum(shot => shot.Seconds);

    /// <summary>Reads the definition file of a movie or poster.</summary>
    /// <param name="pictures">Names of the drawings that the file can use.</param>
    public static MovieScript Read(SourceFile file, IReadOnlySet<string> pictures)
    {
        var script = new MovieScript(file.Path.EndsWith(".poster") ? [new Shot(0, [])] : []);
        var row = 0;
        foreach (var line in file.ReadText().Split('\n'))
        {
            row++;
            var words = line.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0 || words[0][0] == '#') continue;
            if (words is ["shot", var seconds]) script.Shots.Add(new Shot(Number(seconds), []));
            else if (script.Shots.Count == 0 || words.Length < 2 || words[0] is not ("picture" or "text")) throw Wrong("A line must begin with shot, picture or text, and the first one with shot.");
            else script.Shots[^1].Layers.Add(ReadLayer(words));
        }
        return script;

        Layer ReadLayer(string[] words)
        {
            var layer = new Layer(words[1], words[0] == "text");
            if (!layer.IsText && !pictures.Contains(layer.Content)) throw Wrong($"There is no picture \"{layer.Content}\".");
            for (var i = 2; i < words.Length; i += 2)
            {
                if (i + 1 == words.Length) throw Wrong($"\"{words[i]}\" needs a number.");
                var ends = words[i + 1].Split('>');
                var move = (Number(ends[0]), Number(ends[^1]));
                switch (words[i])
                {
                    case "x": layer = layer with { X = move }; break;
                    case "y": layer = layer with { Y = move }; break;
                    case "zoom": layer = layer with { Zoom = move }; break;
                    case "after": layer = layer with { Delay = move.Item1 }; break;
                    default: throw Wrong($"A picture or text has no attribute \"{words[i]}\". Use x, y, zoom or after.");
                }
            }
            return layer;
        }

        float Number(string word)
            => float.TryParse(word, CultureInfo.InvariantCulture, out var number) ? number : throw Wrong($"\"{word}\" is not a number.");

        SourceError Wrong(string message) => new(file, row, message);
    }
}

sealed record Shot(double Seconds, List<Layer> Layers);

/// <summary>
/// A picture or text that moves from one position and size to another at a constant speed. Positions are in UI units from the center; x points right, y up.
/// </summary>
sealed record Layer(string Content, bool IsText)
{
    public (float From, float To) X { get; init; }
    public (float From, float To) Y { get; init; }
    public (float From, float To) Zoom { get; init; } = (1, 1);

    /// <summary>Time from the start of the shot until the layer appears, in seconds.</summary>
    public float Delay { get; init; }
}
