namespace Kelto.BattleScene;

/// <summary>Lets the player's units speak in battle.</summary>
[Unbuilt]
public sealed class BattleTalkSystem : IGameSystem
{
    /// <summary>Says a line of hers for an occasion. False where she has none.</summary>
    public bool PlayVoice(int sbPresetID, TalkLineState state, bool isStopOthers) => false;
}
