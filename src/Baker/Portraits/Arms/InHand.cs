namespace Baker.Portraits;

/// <summary>What she holds in the hand with the weapon. It is drawn with the fist at 0 0, and points down.</summary>
sealed class InHand : Mark
{
    public override void Draw(Sheet sheet)
    {
        var arm = sheet.ArmWithWeapon ?? throw new FormatException("Nothing is held where no arm is");
        sheet.Ink.Apart(arm.Grip, arm.Handle, () => sheet.DrawGroup(Inner));
    }
}
