namespace Kelto.DormScene;

/// <summary>One bonus of a theme: the required number of different furniture items, the beauty it adds, and whether the player has reached it.</summary>
public sealed class ThemeDetailUI : Component
{
    [Authored] public Image bgImage = null!, mark = null!;
    [Authored] public Text numberText = null!, requireText = null!, bonusText = null!;

    /// <summary>Backgrounds of a bonus: the first one before the bonus is reached, the second one afterwards.</summary>
    [Authored] public Sprite[] grounds = null!;

    /// <summary>Marks of a bonus: the first one before the bonus is reached, the second one afterwards.</summary>
    [Authored] public Sprite[] marks = null!;

    /// <summary>Text color before the room has reached the bonus.</summary>
    [Authored] public Color missingColor;

    /// <summary>Text color after the room has reached the bonus.</summary>
    [Authored] public Color reachedColor;

    public void SetUpUI(int differentItems, int require, int bonus)
    {
        var isReached = differentItems >= require;
        numberText.Value = string.Format(Tools.GetSystemText(SystemText.ThemePieces), require);
        requireText.Value = $"{Math.Min(differentItems, require)}/{require}";
        bonusText.Value = $"{Tools.GetSystemText(SystemText.Gorgeous)}+{bonus}";
        (bgImage.Sprite, mark.Sprite) = (grounds[isReached ? 1 : 0], marks[isReached ? 1 : 0]);
        foreach (var text in (Text[])[numberText, requireText, bonusText]) text.Color = isReached ? reachedColor : missingColor;
    }
}
