namespace Kelto;

/// <summary>
/// Shows a static full-body portrait in a story scene, with the position and scale that are set for the main screen. Nothing in the game uses it.
/// </summary>
public sealed class TalkSceneFullBodyGGAdjust : MainSceneFullBodyCGAdjust;
