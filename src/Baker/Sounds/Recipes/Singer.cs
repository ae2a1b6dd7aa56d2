using System.Globalization;

namespace Baker.Sounds;

/// <summary>Somebody whose voice differs from the usual one.</summary>
sealed record Singer(string Name, double Pitch, double Throat, double Mouth, double Length, double Breath, double Force)
{
    /// <summary>Lines such as "ye-su: pitch 1.1 throat 0.95 breath 0.1 force 0.05"; what is left out is as usual.</summary>
    public static IEnumerable<Singer> Read(SourceFile file)
    {
        var row = 0;
        foreach (var line in file.ReadText().Split('\n'))
        {
            row++;
            if (line.Trim() is "" or ['#', ..]) continue;
            var words = line.Split((char[]?)[' ', ':'], StringSplitOptions.RemoveEmptyEntries);
            var values = new Dictionary<string, double> { ["pitch"] = 1, ["throat"] = 1, ["mouth"] = 1, ["length"] = 1, ["breath"] = 0, ["force"] = 0 };
            for (var i = 1; i < words.Length; i += 2)
            {
                if (!values.ContainsKey(words[i]) || i + 1 == words.Length || !double.TryParse(words[i + 1], CultureInfo.InvariantCulture, out var value))
                    throw new SourceError(file, row, $"Expected pitch, throat, mouth, length, breath or force and a number, not \"{words[i]}\".");
                values[words[i]] = value;
            }
            yield return new Singer(words[0], values["pitch"], values["throat"], values["mouth"], values["length"], values["breath"], values["force"]);
        }
    }

    /// <summary>A recipe in this voice.</summary>
    public Recipe Take(Recipe recipe) => recipe with
    {
        Name = $"{Name}_{recipe.Name}",
        Layers = recipe.Layers.ConvertAll(layer => layer.Kind != "sing" ? layer : layer with
        {
            Pitch = layer.Pitch * Pitch,
            Throat = layer.Throat * Throat,
            Mouth = layer.Mouth * Mouth,
            At = layer.At * Length,
            For = layer.For * Length,
            Fall = layer.Fall * Length,
            Breath = Math.Max(0, layer.Breath + Breath),
            Force = Math.Clamp(layer.Force + Force, 0, 1),
        }),
    };
}
