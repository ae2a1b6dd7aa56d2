namespace Kelto.BattleScene;

/// <summary>Draws the ways that somebody would take, while they are worked out.</summary>
public interface IWayLines
{
    /// <summary>Draws a whole way as one line. Where it meets a body it fades.</summary>
    void DrawPredictiveLine(List<List<Vector3>> way, bool isBackward, bool startTransparent = true, bool endTransparent = true);

    /// <summary>Another target is chosen first.</summary>
    void RefreshPredictiveLines();

    /// <summary>Another place to land is tried.</summary>
    void RefreshBackwardPredictiveLines();
}
