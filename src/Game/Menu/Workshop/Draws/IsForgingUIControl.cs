using Kelto.Networking;

namespace Kelto.MainScene;

/// <summary>The ceremony after a draw of units: the player strikes a stone, and somebody hears it.</summary>
public sealed class IsForgingUIControl : UIControl<IsForgingUI>
{
    [Authored] public IsForgingUI isForgingUIView = null!;

    protected override IsForgingUI View => isForgingUIView;

    public override Task InitializeAsync(SceneObject? rootUIObject, SceneObject? rootUITopObject)
    {
        Initialize(rootUIObject, rootUITopObject);
        return Task.CompletedTask;
    }

    /// <param name="i_onSkip">Runs when it is over, whether she has watched or skipped it.</param>
    public void OpenGetShowUI(ForgingResult[] presetIDs, Action? i_onSkip)
        => OpenGetShowUI([.. presetIDs.Select(static result => result.SBID)], i_onSkip);

    /// <inheritdoc cref="OpenGetShowUI(ForgingResult[], Action?)"/>
    public void OpenGetShowUI(int[] presetIDs, Action? i_onSkip) => isForgingUIView.SetGetShowUI(presetIDs, i_onSkip);
}
