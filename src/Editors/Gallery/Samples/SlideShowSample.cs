/*
 * Recolours all dots after each move to the right or left, so no earlier index has to be
 * remembered. The call at the start is needed because the callbacks cover only moves.
 */
namespace Kelto.Editors;

/// <summary>Highlights the dot of the current slide.</summary>
public sealed class SlideShowSample : Component
{
    [Authored] public SlideShow slides = null!;
    [Authored] public List<SceneObject> dots = [];

    protected override void OnStarted()
    {
        slides.SetMoveRightAction(ShowDots);
        slides.SetMoveLeftAction(ShowDots);
        ShowDots();
    }

    void ShowDots()
    {
        for (var i = 0; i < dots.Count; i++)
            new SlidePageDot(dots[i]).SetColor(i == slides.GetCurrentSlideIndex() ? Color.Parse("#c8442f") : Color.Parse("#8a766899"));
    }
}
