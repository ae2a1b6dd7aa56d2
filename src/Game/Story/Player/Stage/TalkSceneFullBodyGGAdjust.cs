namespace Kelto;

/// <summary>The same on the stage of a story.</summary>
public sealed class TalkSceneFullBodyGGAdjust : MainSceneFullBodyCGAdjust;
