namespace Baker.Portraits;

/// <summary>What she holds in the hand with the weapon. It is drawn with the fist at 0 0, and points down.</summary>
sealed class InHand : Mark
{
    public override void Draw(Sheet sheet)
    {
        var arm = sheet.ArmWithWeapon ?? throw new FormatException("Nothing is held where no arm is");
        var ink = sheet.Ink;
        ink.Apart(arm.Grip, arm.Handle, () =>
        {
            sheet.DrawGroup(Inner);
            // Her fist lies on it.
            ink.Inside(ink.Clip(Sheet.Outlines(Inner)), () => ink.Cast(Curve.Disc(default, 30, 34), 6, 14, Ink.Dusk, 0.45));
        });
    }
}
