using System.Globalization;

namespace Baker.Portraits;

/// <summary>A nose in planes of light and shadow, with a line only where it turns away from us.</summary>
/// <param name="place">Where a point of a usual nose lies in hers.</param>
sealed class Nose(Ink ink, Features her, Func<V, V> place)
{
    readonly Lacquer skin = her.Skin;
    readonly string line = Lacquer.Times(her.Skin.Shade, "#a0606a");

    /// <summary>How much lower its tip is, how much broader its wings are, and how far its tip is turned up.</summary>
    readonly double down = 9 * her.NoseLength - 3, broad = 5 * her.NoseTip + 3, up = 4 * Math.Max(0, -her.NoseTip);

    public void Draw()
    {
        var bridge = her.NoseBridge;
        ink.Soft(1, () =>
        {
            // The side that is turned away from the moon, from the corner of her eye to the wing.
            ink.Fill(On($"462,496! 444,520 436,552 {424 + broad},{584 + down}! {446 + broad},{594 + down} 456,566 466,532"), skin.Blood, 0.34 + 0.3 * bridge);
            ink.Brush(On($"430,516 {419 - 5 * bridge},548 408,{580 + down}"), 9, Lacquer.Warm(skin.Color, 0.5), 0.8, 0, 0.5, 0.6);
            // The shadow that it throws toward the corner of her mouth.
            ink.Fill(On($"{398 - broad * 0.7},{604 + down - up}! 412,{602 + down} {430 + broad},{598 + down} {443 + broad},{600 + down}! {440 + broad},{616 + down} 428,{627 + down}! 412,{616 + down}"), skin.Hollow, 0.9);
        });
        // Its far edge shows against the cheek where the bridge is strong.
        ink.Brush(On($"{416 - 5 * bridge},534 {408 - 7 * bridge},556 {397 - 2 * bridge},{580 + down} {390 - broad * 0.7},{594 + down - up} {396 - broad * 0.7},{605 + down - up}"), 2.6 + 1.4 * bridge, line, 0.86, 0, 0.3, 0.34 + 0.45 * bridge);
        ink.Brush(On($"{396 - broad * 0.7},{605 + down - up} 406,{610 + down - up * 0.5} {416 + broad * 0.5},{609 + down} {427 + broad},{604 + down}"), 4.4, line, 0.62, 0.2, 0.2, 0.85);
        ink.Brush(On($"{434 + broad},{585 + down} {443 + broad * 1.3},{594 + down} {440 + broad},{606 + down}"), 3, line, 0.6, 0, 0.2, 0.25 + 0.15 * Math.Max(0, her.NoseTip));
        ink.Soft(1, () => ink.Fill(Curve.Disc(default, 4.5, 6).Map(point => place(new V(402, 590 + down - up) + point.Turned(20))), "#fff8f0", 0.6));
    }

    Curve On(FormattableString text) => ((Curve)text.ToString(CultureInfo.InvariantCulture)).Map(place);
}
