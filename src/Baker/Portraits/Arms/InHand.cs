namespace Baker.Portraits;

/// <summary>
/// The object in the weapon hand. In the definition file, the hand is at (0, 0) and the object points down. When it is drawn, it is moved and rotated with the
/// hand.
/// </summary>
sealed class InHand : Mark
{
    public override void Draw(Sheet sheet)
    {
        var arm = sheet.ArmWithWeapon ?? throw new FormatException("An <InHand> needs an <Arm> inside the group <Arm>");
        var svg = sheet.Svg;
        svg.Transformed(arm.Grip, arm.Handle, () =>
        {
            sheet.DrawGroup(Children);
            // The fist casts a shadow on the object.
            svg.Clipped(svg.DefineClip(Sheet.Outlines(Children)), () => svg.CastShadow(Curve.Ellipse(default, 30, 34), 6, 14, SvgPainter.ShadowColor, 0.45));
        });
    }
}
