namespace Baker.Portraits;

/// <summary>What she holds at other times, put away: on her back, for example. What stands in it lies over that.</summary>
sealed class Worn : Mark
{
    public V At { get; set; } = new(517, 600);

    /// <summary>0 points down, as in the hand.</summary>
    public double Turn { get; set; }

    public override void Draw(Sheet sheet)
    {
        sheet.Ink.Apart(sheet.Ink.Bend(At), Turn, () => sheet.DrawGroup(sheet.Weapon));
        sheet.Draw(Inner);
    }
}
