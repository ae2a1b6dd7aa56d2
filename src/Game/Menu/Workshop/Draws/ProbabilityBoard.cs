using System.Text.RegularExpressions;

namespace Kelto.MainScene;

/// <summary>
/// Shows the probabilities of a workshop draw as 100 pegs, one for each percent. The numbers are read from the description that the player sees, so that both
/// always agree: from lines such as "五星 3%". The first line that begins with "一次" is the guarantee for ten draws at once.
/// </summary>
public sealed partial class ProbabilityBoard : Component
{
    const string Stars = "一二三四五";
    const float PegSeconds = 0.12f, SecondsApart = 0.03f;

    [Authored] public Image[] pegs = null!;

    /// <summary>Peg sprites for one to five stars, in this order.</summary>
    [Authored] public Sprite[] pegSprites = null!;

    // One row for each rarity, with its stars and percentage. Small boards have no rows.
    [Authored(Optional = true)] public SceneObject[] rows = [];
    [Authored] public Text? guaranteeText;

    /// <summary>Returns the description of the probabilities with larger, coloured percentages.</summary>
    public static string HighlightRates(string probabilityText) => Rate().Replace(probabilityText, "<size=36>$1星　　<color=#f0d79c>$2%</color></size>");

    public void Show(string probabilityText)
    {
        var rates = Rate().Matches(probabilityText).Select(static line => line.Groups)
            .Select(static groups => (Kind: Stars.IndexOf(groups[1].Value, StringComparison.Ordinal), Percent: double.Parse(groups[2].Value))).ToList();
        foreach (var (i, peg) in pegs.Index())
        {
            var (kind, cumulativePercent) = (-1, 0d);
            foreach (var rate in rates)
            {
                if (cumulativePercent <= i) kind = rate.Kind;
                cumulativePercent += rate.Percent;
            }
            peg.Object.ActiveSelf = kind >= 0;
            if (kind < 0 || peg.Sprite == pegSprites[kind]) continue;
            peg.Sprite = pegSprites[kind];
            peg.Alpha = 0;
            peg.FadeTo(1, PegSeconds).After(i / 10 * SecondsApart);
        }
        foreach (var (i, row) in rows.Index())
        {
            row.ActiveSelf = i < rates.Count;
            if (i >= rates.Count) continue;
            row.Child("Peg")!.Get<Image>()!.Sprite = pegSprites[rates[i].Kind];
            row.Child("Stars")!.Get<Text>()!.Value = $"{Stars[rates[i].Kind]}星";
            row.Child("Percent")!.Get<Text>()!.Value = $"{rates[i].Percent}%";
        }
        guaranteeText?.Value = Guarantee().Match(probabilityText).Value;
    }

    [GeneratedRegex(@"^([一二三四五])星\s+([\d.]+)%", RegexOptions.Multiline)]
    private static partial Regex Rate();

    [GeneratedRegex("^一次.*$", RegexOptions.Multiline)]
    private static partial Regex Guarantee();
}
