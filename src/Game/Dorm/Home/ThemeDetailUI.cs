namespace Kelto.DormScene;

/// <summary>How many different pieces of a theme add how much beauty, and whether there are as many.</summary>
public sealed class ThemeDetailUI : Component
{
    [Authored] public Image bgImage = null!, mark = null!;
    [Authored] public Text numberText = null!, requireText = null!, bonusText = null!;

    /// <summary>Before it is reached, and then.</summary>
    [Authored] public Sprite[] grounds = null!;

    /// <inheritdoc cref="grounds"/>
    [Authored] public Sprite[] marks = null!;

    /// <inheritdoc cref="grounds"/>
    [Authored] public Color missing, reached;

    public void SetUpUI(int kinds, int require, int bonus)
    {
        var isReached = kinds >= require;
        numberText.Value = string.Format(Tools.GetSystemText(SystemText.ThemePieces), require);
        requireText.Value = $"{Math.Min(kinds, require)}/{require}";
        bonusText.Value = $"{Tools.GetSystemText(SystemText.Gorgeous)}+{bonus}";
        (bgImage.Sprite, mark.Sprite) = (grounds[isReached ? 1 : 0], marks[isReached ? 1 : 0]);
        foreach (var text in (Text[])[numberText, requireText, bonusText]) text.Color = isReached ? reached : missing;
    }
}
