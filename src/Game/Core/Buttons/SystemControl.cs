namespace Kelto;

/// <summary>A button that shows and hides a group of other buttons. The group slides in and out. Nothing in the game uses it.</summary>
public sealed class SystemControl : Component
{
    const float ShownAt = 100, HiddenAt = -120, Seconds = 0.3f;

    [Authored] public RectTransform groupRT = null!;
    [Authored] public Button controlButton = null!;

    /// <summary>True if the next tap shows the group, false if it hides the group.</summary>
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
