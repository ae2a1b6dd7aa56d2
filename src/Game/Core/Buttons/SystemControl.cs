namespace Kelto;

/// <summary>A button that slides a group of others out and in.</summary>
public sealed class SystemControl : Component
{
    const float ShownAt = 100, HiddenAt = -120, Seconds = 0.3f;

    [Authored] public RectTransform groupRT = null!;
    [Authored] public Button controlButton = null!;

    /// <summary>Whether the next tap brings the group out.</summary>
    [Authored] public bool isOn = true;

    protected override void OnStarted()
    {
        controlButton.Clicked += OnOffIconMenu;
        groupRT.Object.ActiveSelf = false;
    }

    void OnOffIconMenu()
    {
        var isOpening = isOn;
        isOn = !isOn;
        controlButton.Interactable = false;
        if (isOpening) groupRT.Object.ActiveSelf = true;
        groupRT.SlideTo(groupRT.AnchoredPosition with { X = isOpening ? ShownAt : HiddenAt }, Seconds).Then(() =>
        {
            groupRT.Object.ActiveSelf = isOpening;
            controlButton.Interactable = true;
        });
    }
}
