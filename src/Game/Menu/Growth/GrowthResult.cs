namespace Kelto.MainScene;

/// <summary>Result window after a reform, a soul fusion or the reset of a reform. It shows the unit's old and new stats.</summary>
public sealed class GrowthResult : Component
{
    const float FirstLine = 0.3f, SecondsApart = 0.12f, PlaceSize = 1.1f, PlaceSeconds = 0.4f;

    [Authored] public FullBodyPicture she = null!, friend = null!;
    [Authored] public Text title = null!, content = null!;

    /// <summary>The word "success" or "great success". It replaces the title after a soul fusion.</summary>
    [Authored] public Image word = null!;
    [Authored] public Sprite successSprite = null!, greatSprite = null!;
    [Authored] public SceneObject beside = null!, great = null!, tallies = null!, tallyArrow = null!, souls = null!, soulArrow = null!, newPlace = null!;
    [Authored] public ReformTag tallyBefore = null!, tallyAfter = null!;

    /// <summary>Light in the background: <c>ownSun</c> if the unit is alone, <c>sharedSun</c> if a second companion is visible.</summary>
    [Authored] public SceneObject ownSun = null!, sharedSun = null!;

    /// <summary>Soul stones: the previous one in the slot, the new one, and the unit's own.</summary>
    [Authored] public SoulSlot soulBefore = null!, soulAfter = null!, soulOwn = null!;

    /// <summary>One line for each value of <see cref="ValuesOf"/>. Lines of unchanged values are hidden.</summary>
    [Authored] public GrowthLine[] lines = null!;
    [Authored] public Button ok = null!;

    /// <summary>Returns the unit's stats in the order of <see cref="ReformTexts.Names"/>, followed by its combat value.</summary>
    public static int[] ValuesOf(Sabrel unit)
        => [.. ReformTexts.TotalsOf(unit).Select(static total => (int)MathF.Round(total)), Tools.GetCombatValue(unit)];

    /// <summary>Loads the pictures, so that they are visible as soon as the window opens.</summary>
    /// <param name="friendPicture">Picture of the companion whose soul stone was fused; null if there is none.</param>
    public Task Prepare(string picture, string? friendPicture = null)
    {
        beside.ActiveSelf = sharedSun.ActiveSelf = friendPicture is not null;
        ownSun.ActiveSelf = friendPicture is null;
        return Task.WhenAll(she.Show(picture), friendPicture is null ? Task.CompletedTask : friend.Show(friendPicture));
    }

    public void Open(Growth growth, Sabrel unit)
    {
        (title.Value, content.Value) = (growth.Title, growth.Text);
        she.Mood = growth.Contents is null && growth.Souls is null ? "smile" : "joy";
        newPlace.ActiveSelf = growth.HasNewPlace;
        tallies.ActiveSelf = growth.Contents is not null;
        if (growth.Contents is { } contents)
        {
            tallyBefore.Object.ActiveSelf = tallyArrow.ActiveSelf = contents.Before is not null;
            if (contents.Before is not null) tallyBefore.Show(contents.Before, isChosen: false);
            tallyAfter.Show(contents.After, isChosen: true);
        }
        var isGreat = growth.Souls is { After.isGreat: true };
        (great.ActiveSelf, souls.ActiveSelf, word.Object.ActiveSelf, title.Object.ActiveSelf) = (isGreat, growth.Souls is not null, growth.Souls is not null, growth.Souls is null);
        if (growth.Souls is { } stones)
        {
            word.Sprite = isGreat ? greatSprite : successSprite;
            soulBefore.Object.ActiveSelf = soulArrow.ActiveSelf = stones.Before is not null;
            soulBefore.Show(stones.Before);
            soulAfter.Show(stones.After);
            soulOwn.Show(new SoulStoneInfo(SabrelPreset.Instance.DictID[unit.PresetID].SoulStone));
        }
        ok.Clicked = () => Close(growth.Place.Transform);
        Object.ActiveSelf = true;
        var wait = FirstLine;
        foreach (var (index, (line, (old, now))) in lines.Zip(growth.Old.Zip(ValuesOf(unit))).Index())
        {
            line.Object.ActiveSelf = old != now;
            if (old != now) line.Count(index, old, now, wait += SecondsApart);
        }
    }

    void Close(Transform place)
    {
        Object.ActiveSelf = false;
        place.LocalScale = new Vector3(PlaceSize);
        place.ScaleTo(1, PlaceSeconds).With(Ease.OutBack);
    }
}
