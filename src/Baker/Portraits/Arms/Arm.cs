namespace Baker.Portraits;

/// <summary>What an arm does: the free one, or the other if it stands in that group. How it does it can be changed. What stands in it lies in the hand.</summary>
sealed class Arm : Mark
{
    /// <summary>One of the gestures that everybody knows.</summary>
    public string Does { get; set; } = "hip";

    /// <summary>From the shoulder; more than 0 leads away from her.</summary>
    public V? Wrist { get; set; }
    public string? Hand { get; set; }
    public double? Bend { get; set; }

    /// <summary>Less than 1 when the arm points toward us.</summary>
    public double? Reach { get; set; }

    /// <summary>How what she holds is turned on the side of her thumb; 0 points down, more leads toward her. So one sees the back of her hand, or her fingertips.</summary>
    public double? Handle { get; set; }

    public override void Draw(Sheet sheet) => Find(sheet).Draw(Inner);

    /// <summary>The forearm that lies before her, over what she wears on her shoulders.</summary>
    public void DrawOver(Sheet sheet) => Find(sheet).DrawOver(Inner);

    public DrawnArm Find(Sheet sheet)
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
        if (sheet.IsArmed) gesture = gesture.Other;
        var shoulder = sheet.IsArmed ? sheet.Sleeves.Armed : sheet.Sleeves.Free;
        var (from, to) = (sheet.Stand(shoulder), sheet.Stand(shoulder + gesture.Wrist));
        return new DrawnArm(sheet, from, gesture with { Wrist = to - from });
    }
}
