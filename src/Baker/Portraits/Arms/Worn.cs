namespace Baker.Portraits;

/// <summary>The weapon while the character doesn't hold it, for example on the back. Child elements are drawn in front of it.</summary>
sealed class Worn : Mark
{
    public V At { get; set; } = new(517, 600);

    /// <summary>Rotation of the weapon in degrees clockwise; 0 points down.</summary>
    public double Turn { get; set; }

    public override void Draw(Sheet sheet)
    {
        sheet.Svg.Transformed(sheet.Svg.Warp(At), Turn, () => sheet.DrawGroup(sheet.Weapon));
        sheet.Draw(Children);
    }
}
