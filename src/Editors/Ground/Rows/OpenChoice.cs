namespace Kelto.Editors;

/// <summary>
/// Shows the options of a dropdown next to each other, so that the author selects one with a single click. Other code uses the dropdown as usual.
/// </summary>
public sealed class OpenChoice : Component
{
    const float Gap = 6;

    Rows<Toggle>? modes;

    [Authored] public Dropdown dropdown = null!;
    [Authored] public Toggle mode = null!;

    protected override void OnStarted()
    {
        modes = new Rows<Toggle>(mode);
        var (room, count) = (((RectTransform)mode.Transform.Parent!).Rect.Width, dropdown.Options.Length);
        foreach (var (number, option) in dropdown.Options.Index())
        {
            var one = modes.Add();
            var width = (room - Gap * (count - 1)) / count;
            (one.Object.Rect.Size, one.Object.Rect.AnchoredPosition) = (one.Object.Rect.Size with { X = width }, new Vector2(number * (width + Gap), 0));
            one.GetBelow<Text>()!.Value = option;
            one.Changed = _ => dropdown.Value = number;
        }
    }

    /// <summary>Highlights the selected option. Other code can have changed the selection.</summary>
    protected override void OnLateUpdate()
    {
        for (var i = 0; i < (modes?.Count ?? 0); i++) modes![i].SetQuietly(i == dropdown.Value);
    }
}
