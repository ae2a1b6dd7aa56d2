namespace Kelto.MainScene;

/// <summary>A window of the lamp tower, with what so much activity earns.</summary>
public sealed class ActivityPrefabUI : Component
{
    const float ClimbSeconds = 0.6f;

    [Authored] public Text activityText = null!;

    /// <summary>For what is not reached, waits, and was taken.</summary>
    [Authored] public Button noneBtn = null!, receiveBtn = null!, completeBtn = null!;

    /// <summary>Climbs up the window.</summary>
    [Authored] public Image progressBar = null!;

    /// <param name="minActivity">Where the window below ends.</param>
    /// <param name="open">Told when the player taps it.</param>
    public void Setup(QuestActivityPreset row, int minActivity, int points, bool isTaken, Action open)
    {
        activityText.Value = $"{row.activity}";
        var isReached = points >= row.activity;
        noneBtn.Object.ActiveSelf = !isReached;
        receiveBtn.Object.ActiveSelf = isReached && !isTaken;
        completeBtn.Object.ActiveSelf = isReached && isTaken;
        noneBtn.Clicked = receiveBtn.Clicked = completeBtn.Clicked = open;
        var share = isReached ? 1 : Math.Max(0, (points - minActivity) / (float)(row.activity - minActivity));
        progressBar.FillTo(share, ClimbSeconds).With(Ease.OutCubic);
    }
}
