namespace Kelto;

/// <summary>Shows a static full-body portrait in a story scene, with its position and scale of the main screen.</summary>
public sealed class TalkSceneFullBodyGGAdjust : MainSceneFullBodyCGAdjust;
