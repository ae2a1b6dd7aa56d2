namespace Kelto.BattleScene;

/// <summary>Draws calculated paths on the battlefield, so that the player sees them.</summary>
public interface IPathLines
{
    /// <summary>Draws a path on the battlefield as one line. Both ends of the line can fade out.</summary>
    void DrawPredictiveLine(List<List<Vector3>> path, bool isBackward, bool startTransparent = true, bool endTransparent = true);

    /// <summary>Removes the displayed paths to targets. Called before new ones are calculated.</summary>
    void RefreshPredictiveLines();

    /// <summary>Removes the displayed path to the landing position. Called before a new one is calculated.</summary>
    void RefreshBackwardPredictiveLines();
}
