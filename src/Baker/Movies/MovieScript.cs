using System.Globalization;

namespace Baker.Movies;

/// <summary>A movie or poster as its definition file describes it: a list of shots, each with its layers from back to front.</summary>
sealed record MovieScript(List<MovieShot> Shots)
{
    /// <summary>Width of a poster, in UI units.</summary>
    public const int PosterWidth = 1200;

    /// <summary>Height of a poster, in UI units.</summary>
    public const int PosterHeight = 612;

    /// <summary>The names of those layers that show their name as a text. The others show the drawing with this name.</summary>
    public HashSet<string> Texts { get; } = [];

    public double Seconds => Shots.Sum(shot => shot.Seconds);

    /// <summary>Reads the definition file of a movie or poster.</summary>
    /// <param name="pictures">Names of the drawings that the file can use.</param>
    public static MovieScript Read(SourceFile file, IReadOnlySet<string> pictures)
    {
        var script = new MovieScript(file.Path.EndsWith(".poster") ? [new MovieShot(0, [])] : []);
        var row = 0;
        foreach (var line in file.ReadText().Split('\n'))
        {
            row++;
            var words = line.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0 || words[0][0] == '#') continue;
            if (words is ["shot", var seconds]) script.Shots.Add(new MovieShot(Number(seconds), []));
            else if (script.Shots.Count == 0 || words.Length < 2 || words[0] is not ("picture" or "text")) throw Wrong("A line must begin with shot, picture or text, and the first one with shot.");
            else script.Shots[^1].Layers.Add(ReadLayer(words));
        }
        return script;

        MovieLayer ReadLayer(string[] words)
        {
            var layer = new MovieLayer(words[1]);
            if (words[0] == "text") script.Texts.Add(layer.Picture);
            else if (!pictures.Contains(layer.Picture)) throw Wrong($"There is no picture \"{layer.Picture}\".");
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
            => float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : throw Wrong($"\"{word}\" is not a number.");

        SourceError Wrong(string message) => new(file, row, message);
    }
}
