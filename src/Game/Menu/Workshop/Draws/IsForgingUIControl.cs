using Kelto.Networking;

namespace Kelto.MainScene;

/// <summary>Controls the animation after a workshop draw of units: the player taps a soul stone, and the new units approach.</summary>
public sealed class IsForgingUIControl : UIControl<IsForgingUI>
{
    [Authored] public IsForgingUI isForgingUIView = null!;

    protected override IsForgingUI View => isForgingUIView;

    public override Task InitializeAsync(SceneObject? rootUIObject, SceneObject? rootUITopObject)
    {
        Initialize(rootUIObject, rootUITopObject);
        return Task.CompletedTask;
    }

    /// <param name="i_onSkip">Runs after the animation has ended or the player has skipped it.</param>
    public void OpenGetShowUI(ForgingResult[] presetIDs, Action? i_onSkip)
        => OpenGetShowUI([.. presetIDs.Select(static result => result.SBID)], i_onSkip);

    /// <summary>Plays the animation for the new units with these IDs from <c>SabrelPreset</c>.</summary>
    /// <param name="i_onSkip">Runs after the animation has ended or the player has skipped it.</param>
    public void OpenGetShowUI(int[] presetIDs, Action? i_onSkip) => isForgingUIView.SetGetShowUI(presetIDs, i_onSkip);
}
