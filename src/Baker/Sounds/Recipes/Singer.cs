using System.Globalization;

namespace Baker.Sounds;

/// <summary>Somebody whose voice differs from the usual one.</summary>
sealed record Singer(string Name)
{
    /// <summary>Beside the usual, which is 1.</summary>
    public double Pitch { get; set; } = 1;
    public double Throat { get; set; } = 1;
    public double Mouth { get; set; } = 1;

    /// <summary>Added to the usual.</summary>
    public double Breath { get; set; }
    public double Force { get; set; }
    public double Rough { get; set; }
    public double Nose { get; set; }

    /// <summary>Lines such as "ye-su: pitch 1.1 throat 0.95 breath 0.1 force 0.05"; what is left out is as usual.</summary>
    public static IEnumerable<Singer> Read(SourceFile file)
    {
        var qualities = typeof(Singer).GetProperties().Where(property => property.PropertyType == typeof(double))
            .ToDictionary(property => property.Name.ToLowerInvariant());
        var row = 0;
        foreach (var line in file.ReadText().Split('\n'))
        {
            row++;
            if (line.Trim() is "" or ['#', ..]) continue;
            var words = line.Split((char[]?)[' ', ':'], StringSplitOptions.RemoveEmptyEntries);
            var singer = new Singer(words[0]);
            for (var i = 1; i < words.Length; i += 2)
            {
                if (!qualities.TryGetValue(words[i], out var quality) || i + 1 == words.Length || !double.TryParse(words[i + 1], CultureInfo.InvariantCulture, out var value))
                    throw new SourceError(file, row, $"Expected {string.Join(", ", qualities.Keys)} and a number, not \"{words[i]}\".");
                quality.SetValue(singer, value);
            }
            yield return singer;
        }
    }

    /// <summary>A recipe in this voice. What it has for nobody else takes the place of what all sing.</summary>
    public Recipe Take(Recipe recipe)
    {
        var own = recipe.Layers.Exists(layer => layer.Singer == Name) ? Name : null;
        return recipe with
        {
            Name = $"{Name}_{recipe.Name}",
            Layers = [.. recipe.Layers.Where(layer => layer.Kind != "sing" || layer.Singer == own).Select(layer => layer.Kind != "sing" ? layer : layer with
            {
                Pitch = layer.Pitch * Pitch,
                Throat = layer.Throat * Throat,
                Mouth = layer.Mouth * Mouth,
                Breath = Math.Max(0, layer.Breath + Breath),
                Force = Math.Clamp(layer.Force + Force, 0, 1),
                Rough = layer.Rough + Rough,
                Nose = layer.Nose + Nose,
            })],
        };
    }
}
