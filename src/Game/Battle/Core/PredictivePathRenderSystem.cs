using Kelto.BattleScene;

namespace Kelto;

/// <summary>
/// Draws the paths of a planned attack while the player chooses targets and a landing position.
/// The paths to the targets are drawn first. The path to the landing position is drawn again whenever that position changes.
/// </summary>
public sealed class PredictivePathRenderSystem(Fight fight) : IPathLines, IGameSystem
{
    /// <summary>
    /// Of the many points of a path, only every fifth is drawn. The others are needed for the smooth movement of the unit, but not for a line on the ground.
    /// </summary>
    const int PointStep = 5;

    readonly List<LineRenderer> predictiveLineList = [];
    SceneObject? lines;
    Material? material;
    int nowPredictiveLineIndex, forwardLinesCount;

    /// <summary>False while a tester hides all previews: the paths, the landing marker, and the preview of the unit at its landing position.</summary>
    public bool IsShown { get; set; } = true;

    static AnotherConfig Config => ConfigTools.BattleRouteConfig.anotherConfig;

    public async Task Initialize()
    {
        material = await AddressableTools.LoadAssetAsync<Material>("way.mat");
        lines = new SceneObject("Line");
        fight.PathLines = this;
    }

    public void Release()
    {
        fight.PathLines = null;
        lines.OrNull()?.Destroy();
        predictiveLineList.Clear();
    }

    public void RefreshPredictiveLines() => DisableLines(nowPredictiveLineIndex = forwardLinesCount = 0);

    public void RefreshBackwardPredictiveLines() => DisableLines(nowPredictiveLineIndex = forwardLinesCount);

    /// <summary>Hides all paths, after the attack was confirmed or cancelled.</summary>
    public void DisableAllPredictiveLines() => DisableLines(0);

    public void DrawPredictiveLine(List<List<Vector3>> path, bool isBackward, bool startTransparent = true, bool endTransparent = true)
    {
        var line = GetNextLine();
        line.PointCount = 0;
        var length = 0f;
        foreach (var part in path)
            for (var i = 0; i < part.Count; i++)
            {
                // A path consists of several lines. Draw every fifth point and the last point of each line. Skip the first point of all later lines, because
                // the previous line ends with the same point.
                if (i % PointStep != 0 && i != part.Count - 1 || i == 0 && line.PointCount > 0) continue;
                line.PointCount++;
                // Raise the line by half its width. Otherwise its lower half would be below the ground.
                line[^1] = part[i] + Vector3.UnitY * (Config.An_PredictiveLineWidth / 2);
                if (line.PointCount > 1) length += Vector3.Distance(line[^2], line[^1]);
            }
        line.Color = GetLineGradient(length, startTransparent, endTransparent);
        line.Repeats = length;
        if (!isBackward) forwardLinesCount = nowPredictiveLineIndex;
    }

    /// <summary>Colours the paths, and the preview of the attacker at its landing position. The colours show whether the attacker can land there.</summary>
    public void ChangeLineColor(bool isCanFall)
    {
        foreach (var line in predictiveLineList) line.Material!.Set("_Tint", isCanFall ? Config.An_WayColor : Config.An_BlockedWayColor);
        fight.nowActionCharacter?.model?.SetPhantomColor(isCanFall ? Config.An_InGhostColor : Config.An_OutGhostColor, isCanFall ? Config.An_InTintColor : Config.An_OutTintColor);
    }

    /// <summary>Colours the preview of a target at its position after the knockback. The colour shows whether the target collides with something.</summary>
    public void ChangeMoveBackPhotomColor(bool isHit)
        => fight.LastClickTarget?.model?.SetPhantomColor(isHit ? Config.An_HeavyHitColor : Config.An_HeavyInitColor, isHit ? Config.An_HeavyHitTintColor : Config.An_HeavyInitTintColor);

    static Gradient GetLineGradient(float lineLength, bool startTransparent, bool endTransparent)
    {
        var (hidden, blended) = (Config.An_PredictiveLineTransparentWidth / lineLength, Config.An_PredictiveLineBlendWidth / lineLength);
        var (clear, full) = (Color.White with { A = 0 }, Color.White);
        return new Gradient(startTransparent ? (hidden, clear) : (0, full), (startTransparent ? hidden + blended : 0, full),
            (endTransparent ? 1 - hidden - blended : 1, full), endTransparent ? (1 - hidden, clear) : (1, full));
    }

    LineRenderer GetNextLine()
    {
        if (nowPredictiveLineIndex == predictiveLineList.Count)
        {
            var made = new SceneObject("PredictiveLine", lines).Add<LineRenderer>();
            made.Material = material?.Copy();
            made.StartWidth = made.EndWidth = Config.An_PredictiveLineWidth;
            made.Material?.Set("_Tint", Config.An_WayColor);
            predictiveLineList.Add(made);
        }
        var line = predictiveLineList[nowPredictiveLineIndex++];
        line.Object.ActiveSelf = IsShown;
        return line;
    }

    void DisableLines(int startIndex)
    {
        for (var i = startIndex; i < predictiveLineList.Count; i++) predictiveLineList[i].Object.ActiveSelf = false;
    }
}
