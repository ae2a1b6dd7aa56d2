namespace Baker.Portraits;

/// <summary>
/// An arm in a gesture. In the group "Arm", this is the arm that holds the weapon; in all other groups, it is the free arm. Attributes override parts of the
/// gesture. Child elements are drawn in the hand.
/// </summary>
sealed class Arm : Mark
{
    /// <summary>Name of the gesture, a key of <see cref="Gesture.All"/>.</summary>
    public string Does { get; set; } = "hip";

    /// <summary>Position of the wrist relative to the shoulder, in drawing units. A positive x leads away from the body.</summary>
    public V? Wrist { get; set; }

    /// <summary>Name of the hand's shape, a key of <see cref="Portraits.Hand.All"/>.</summary>
    public string? Hand { get; set; }

    /// <summary>
    /// Rotation of the hand relative to the forearm, in degrees. Positive values turn the hand of the free arm clockwise, and that of the weapon arm
    /// counterclockwise.
    /// </summary>
    public double? Bend { get; set; }

    /// <summary>Visible length of the arm as a fraction of its full length. An arm that points toward the viewer looks shorter than 1.</summary>
    public double? Reach { get; set; }

    /// <summary>
    /// Rotation of the held object, in degrees. 0 points down; positive values turn its lower end toward the body. This also decides whether the back of the
    /// hand or the fingertips are visible.
    /// </summary>
    public double? Handle { get; set; }

    public override void Draw(Sheet sheet) => Find(sheet).Draw(Children);

    /// <summary>Draws the forearm in front of the clothes on the shoulders. Does nothing if the forearm is not in front of the body.</summary>
    public void DrawOver(Sheet sheet) => Find(sheet).DrawOver(Children);

    public ArmPainter Find(Sheet sheet)
    {
        if (!Gesture.All.TryGetValue(Does, out var gesture)) throw new FormatException($"There is no gesture \"{Does}\"{Spelling.Hint(Does, Gesture.All.Keys)}");
        gesture = gesture with
        {
            Wrist = Wrist ?? gesture.Wrist,
            Hand = Hand ?? gesture.Hand,
            Bend = Bend ?? gesture.Bend,
            Reach = Reach ?? gesture.Reach,
            Handle = Handle ?? gesture.Handle,
        };
        if (sheet.IsWeaponArm) gesture = gesture.Mirrored;
        var shoulder = sheet.IsWeaponArm ? sheet.Sleeves.Armed : sheet.Sleeves.Free;
        var (from, to) = (sheet.ToPosture(shoulder), sheet.ToPosture(shoulder + gesture.Wrist));
        return new ArmPainter(sheet, from, gesture with { Wrist = to - from });
    }
}
