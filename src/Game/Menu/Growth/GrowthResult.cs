namespace Kelto.MainScene;

/// <summary>Result window after a reform, a soul fusion or the reset of a reform. It shows the unit's old and new stats.</summary>
public sealed class GrowthResult : Component
{
    const float FirstLineDelay = 0.3f, SecondsBetweenLines = 0.12f, HighlightScale = 1.1f, HighlightSeconds = 0.4f;

    [Authored] public FullBodyPicture unitPicture = null!, companionPicture = null!;
    [Authored] public Text title = null!, content = null!;

    /// <summary>Image with the word "success" or "great success". It replaces the title after a soul fusion.</summary>
    [Authored] public Image successImage = null!;
    [Authored] public Sprite successSprite = null!, greatSuccessSprite = null!;
    [Authored] public SceneObject companionGroup = null!, greatSuccessRays = null!, reformOptions = null!, optionArrow = null!, soulStones = null!, soulArrow = null!, newSlotNote = null!;
    [Authored] public ReformTag optionBefore = null!, optionAfter = null!;

    /// <summary>Light in the background: <c>singleBackground</c> if the unit is alone, <c>pairBackground</c> if a second companion is visible.</summary>
    [Authored] public SceneObject singleBackground = null!, pairBackground = null!;

    /// <summary>Shown after a soul fusion: the soul stone that was in the slot before, the new one, and the stone of the unit itself.</summary>
    [Authored] public SoulSlot soulStoneBefore = null!, soulStoneAfter = null!, ownSoulStone = null!;

    /// <summary>One line for each value of <see cref="GetStats"/>. Lines of unchanged values are hidden.</summary>
    [Authored] public GrowthLine[] lines = null!;
    [Authored] public Button ok = null!;

    /// <summary>Returns the unit's stats in the order of <see cref="ReformTexts.StatNames"/>, followed by its combat value.</summary>
    public static int[] GetStats(Sabrel unit)
        => [.. ReformTexts.GetTotalStats(unit).Select(static total => (int)MathF.Round(total)), Tools.GetCombatValue(unit)];

    /// <summary>Loads the pictures, so that they are visible as soon as the window opens.</summary>
    /// <param name="friendPicture">Picture of the companion whose soul stone was fused; null if there is none.</param>
    public Task Prepare(string picture, string? friendPicture = null)
    {
        companionGroup.ActiveSelf = pairBackground.ActiveSelf = friendPicture is not null;
        singleBackground.ActiveSelf = friendPicture is null;
        return Task.WhenAll(unitPicture.Show(picture), friendPicture is null ? Task.CompletedTask : companionPicture.Show(friendPicture));
    }

    public void Open(GrowthResultData growth, Sabrel unit)
    {
        (title.Value, content.Value) = (growth.Title, growth.Text);
        unitPicture.Mood = growth.ReformOptions is null && growth.SoulStones is null ? "smile" : "joy";
        newSlotNote.ActiveSelf = growth.HasNewSlot;
        reformOptions.ActiveSelf = growth.ReformOptions is not null;
        if (growth.ReformOptions is { } contents)
        {
            optionBefore.Object.ActiveSelf = optionArrow.ActiveSelf = contents.Before is not null;
            if (contents.Before is not null) optionBefore.Show(contents.Before, isChosen: false);
            optionAfter.Show(contents.After, isChosen: true);
        }
        var isGreat = growth.SoulStones is { After.isGreat: true };
        (greatSuccessRays.ActiveSelf, title.Object.ActiveSelf) = (isGreat, growth.SoulStones is null);
        soulStones.ActiveSelf = successImage.Object.ActiveSelf = growth.SoulStones is not null;
        if (growth.SoulStones is { } stones)
        {
            successImage.Sprite = isGreat ? greatSuccessSprite : successSprite;
            soulStoneBefore.Object.ActiveSelf = soulArrow.ActiveSelf = stones.Before is not null;
            soulStoneBefore.Show(stones.Before);
            soulStoneAfter.Show(stones.After);
            ownSoulStone.Show(new SoulStoneInfo(SabrelPreset.Instance.DictID[unit.PresetID].SoulStone));
        }
        ok.Clicked = () => Close(growth.ChangedPart.Transform);
        Object.ActiveSelf = true;
        var wait = FirstLineDelay;
        foreach (var (index, (line, (old, now))) in lines.Zip(growth.OldStats.Zip(GetStats(unit))).Index())
        {
            line.Object.ActiveSelf = old != now;
            if (old != now) line.CountUp(index, old, now, wait += SecondsBetweenLines);
        }
    }

    void Close(Transform part)
    {
        Object.ActiveSelf = false;
        part.LocalScale = new Vector3(HighlightScale);
        part.ScaleTo(1, HighlightSeconds).With(Ease.OutBack);
    }
}
