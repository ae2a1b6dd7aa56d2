using System.Globalization;

namespace Baker.Sounds;

/// <summary>A voice that sings recipes. Its properties change all layers that are sung.</summary>
sealed record Singer(string Name)
{
    /// <summary>Factor for the pitch of the voice.</summary>
    public double Pitch { get; set; } = 1;

    /// <summary>Factor for the length of the throat. A longer throat makes a darker voice.</summary>
    public double Throat { get; set; } = 1;

    /// <summary>Factor for how far the mouth opens.</summary>
    public double Mouth { get; set; } = 1;

    /// <summary>Additional amount of breath in the voice. It is added to <see cref="Layer.Breath"/>.</summary>
    public double Breath { get; set; }

    /// <summary>Additional strength of the voice. It is added to <see cref="Layer.Force"/>.</summary>
    public double Force { get; set; }

    /// <summary>Additional roughness of the voice. It is added to <see cref="Layer.Rough"/>.</summary>
    public double Rough { get; set; }

    /// <summary>How much more nasal the voice is. It is added to <see cref="Layer.Nose"/>.</summary>
    public double Nose { get; set; }

    /// <summary>Reads one voice per line, such as "ye-su: pitch 1.1 throat 0.95 breath 0.1 force 0.05". Missing values keep their defaults.</summary>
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
                if (!qualities.TryGetValue(words[i], out var quality) || i + 1 == words.Length || !double.TryParse(words[i + 1], NumberStyles.Float, CultureInfo.InvariantCulture, out var value))
                    throw new SourceError(file, row, $"Expected {string.Join(", ", qualities.Keys)} and a number, not \"{words[i]}\".");
                quality.SetValue(singer, value);
            }
            yield return singer;
        }
    }

    /// <summary>Returns the recipe for this voice. If the recipe contains layers that only this voice sings, they replace all other sung layers.</summary>
    public Recipe Apply(Recipe recipe)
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
