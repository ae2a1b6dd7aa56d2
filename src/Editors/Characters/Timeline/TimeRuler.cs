using System.Globalization;

namespace RTE;

/// <summary>
/// Ruler with a tick for every 0.01 seconds, or for a longer interval if the ticks would be too close. The author drags along it to change the time.
/// </summary>
public sealed class TimeRuler : Graphic, IPointerDown, IDrag
{
    const float LeastGap = 9, Tick = 1.5f, LabelWidth = 36;

    static readonly float[] steps = [0.01f, 0.02f, 0.05f, 0.1f, 0.25f, 0.5f, 1];

    Rows<Text>? labels;

    /// <summary>Inactive template of the label at every tenth tick.</summary>
    [Authored] public Text label = null!;

    /// <summary>Called when the author touches the ruler, with the position: 0 is the left end, 1 the right end.</summary>
    public Action<float>? Moved { get; set; }

    /// <summary>Length of the animation, in seconds.</summary>
    public float Length
    {
        get;
        set
        {
            field = value;
            Write();
        }
    }

    public override Texture? Texture => Texture.White;

    float Gap => steps.FirstOrDefault(step => Rect.Width * step / Length >= LeastGap, steps[^1]);

    /// <summary>Returns the distance from the left end of the ruler, in canvas units.</summary>
    /// <param name="share">Fraction (0 to 1) of the animation's length.</param>
    public float PlaceOf(float share) => Rect.Width * Math.Clamp(share, 0, 1);

    public override void Build(TriangleList triangles)
    {
        if (Length <= 0) return;
        for (var i = 0; i * Gap <= Length + 0.001f; i++)
        {
            var height = i % 10 == 0 ? 20 : i % 5 == 0 ? 10 : 15;
            triangles.AddQuad(new Rect(Rect.Rect.Min.X + PlaceOf(i * Gap / Length) - Tick / 2, Rect.Rect.Min.Y, Tick, height), new Rect(0, 0, 1, 1), Color.ToBytes());
        }
    }

    public void OnPointerDown(PointerEvent pointer)
    {
        pointer.DragsAtOnce = true;
        OnDrag(pointer);
    }

    public void OnDrag(PointerEvent pointer) => Moved?.Invoke((Rect.ToLocal(new Vector3(pointer.Position, 0)).X - Rect.Rect.Min.X) / Rect.Width);

    void Write()
    {
        labels ??= new Rows<Text>(label);
        labels.Clear();
        MarkChanged();
        for (var i = 0; PlaceOf(i * Gap / Length) < Rect.Width - LabelWidth; i += 10)
        {
            var text = labels.Add();
            text.Value = (i * Gap).ToString("0.0#", CultureInfo.InvariantCulture);
            text.Rect.AnchoredPosition = text.Rect.AnchoredPosition with { X = PlaceOf(i * Gap / Length) + 8 };
        }
    }
}
