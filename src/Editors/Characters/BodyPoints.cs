namespace RTE.CharacterEditor;

/// <summary>The parts of somebody to which effects can be fastened, drawn over the scene. The one of the chosen key shines; another one can be tapped.</summary>
public sealed class BodyPoints : Component
{
    Rows<Toggle>? marks;

    [Authored] public Toggle mark = null!;
    [Authored] public RectTransform label = null!;
    [Authored] public Text labelText = null!;

    public Action<BodyParts>? Chosen { get; set; }

    /// <summary>In each frame: both she and the camera may have moved.</summary>
    public void Show(CharacterModel? model, BodyParts? chosen)
    {
        marks ??= new Rows<Toggle>(mark);
        marks.Clear();
        label.Object.ActiveSelf = false;
        if (!Object.ActiveSelf || model?.CharacterGameObject.OrNull() is null || Camera.Main is not { } camera || Canvas.Above(Transform) is not { } canvas) return;
        foreach (var part in Enum.GetValues<BodyParts>())
        {
            var pixel = camera.WorldToScreen(model.GetEffectPosition(part));
            var shown = marks.Add();
            ((RectTransform)shown.Transform).AnchoredPosition = (new Vector2(pixel.X, pixel.Y) - camera.PixelSize / 2) / canvas.Scale;
            shown.SetQuietly(part == chosen);
            shown.Changed = _ => Chosen?.Invoke(part);
            if (part != chosen) continue;
            label.Object.ActiveSelf = true;
            label.AnchoredPosition = ((RectTransform)shown.Transform).AnchoredPosition + new Vector2(26, 26);
            labelText.Value = part.GetDescription()!;
        }
    }
}
