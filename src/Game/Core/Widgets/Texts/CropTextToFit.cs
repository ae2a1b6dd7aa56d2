namespace Kelto;

/// <summary>Ends the text on its object with two dots where it is too long for its rectangle.</summary>
public sealed class CropTextToFit : Component
{
    /// <summary>Whoever changes the text later calls this after it.</summary>
    public void RefreshText()
    {
        Layouts.Update();
        var text = Get<Text>()!;
        var fitting = text.Measure(text.Value, text.Rect.Size).FittingCount;
        if (fitting > 0 && fitting < text.Value.Length) text.Value = Tools.GetBeginning(text.Value, fitting - 2) + "..";
    }

    protected override void OnStarted() => RefreshText();
}
