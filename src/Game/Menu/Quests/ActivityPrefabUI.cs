namespace Kelto.MainScene;

/// <summary>
/// A window in the picture of a tower, which shows the activity points that the player has earned today. Each window stands for a number of points and contains
/// the reward for it.
/// </summary>
public sealed class ActivityPrefabUI : Component
{
    const float ClimbSeconds = 0.6f;

    [Authored] public Text activityText = null!;

    /// <summary>Buttons for the three states of the reward: not reached, available, and already claimed.</summary>
    [Authored] public Button noneBtn = null!, receiveBtn = null!, completeBtn = null!;

    /// <summary>Light that fills the window from the bottom to the top while the player earns activity points.</summary>
    [Authored] public Image progressBar = null!;

    /// <param name="minActivity">
    /// Number of activity points at which this window begins to fill: the points of the next lower window, or 0 for the lowest one.
    /// </param>
    /// <param name="points">The player's activity points.</param>
    /// <param name="open">Runs when the player taps the window.</param>
    public void Setup(QuestActivityPreset row, int minActivity, int points, bool isTaken, Action open)
    {
        activityText.Value = $"{row.activity}";
        var isReached = points >= row.activity;
        noneBtn.Object.ActiveSelf = !isReached;
        receiveBtn.Object.ActiveSelf = isReached && !isTaken;
        completeBtn.Object.ActiveSelf = isReached && isTaken;
        noneBtn.Clicked = receiveBtn.Clicked = completeBtn.Clicked = open;
        var fraction = isReached ? 1 : Math.Max(0, (points - minActivity) / (float)(row.activity - minActivity));
        progressBar.FillTo(fraction, ClimbSeconds).With(Ease.OutCubic);
    }
}
