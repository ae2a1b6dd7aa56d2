namespace Kelto;

/// <summary>Shortens the text on its object if it is too long for its rectangle. A shortened text ends with two dots.</summary>
public sealed class CropTextToFit : Component
{
    /// <summary>Shortens the current text. Call it after each change of the text.</summary>
    public void RefreshText()
    {
        Layouts.Update();
        var text = Get<Text>()!;
        var fitting = text.Measure(text.Value, text.Rect.Size).FittingCount;
        if (fitting > 0 && fitting < text.Value.Length) text.Value = Tools.GetBeginning(text.Value, fitting - 2) + "..";
    }

    protected override void OnStarted() => RefreshText();
}
