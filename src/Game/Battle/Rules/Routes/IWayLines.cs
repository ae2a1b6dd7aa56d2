namespace Kelto.BattleScene;

/// <summary>Draws calculated paths on the battlefield, so that the player sees them.</summary>
public interface IWayLines
{
    /// <summary>Draws a path as one line. Its start and end can be transparent.</summary>
    void DrawPredictiveLine(List<List<Vector3>> way, bool isBackward, bool startTransparent = true, bool endTransparent = true);

    /// <summary>Called before new paths to targets are calculated.</summary>
    void RefreshPredictiveLines();

    /// <summary>Called before a new path to a landing position is calculated.</summary>
    void RefreshBackwardPredictiveLines();
}
