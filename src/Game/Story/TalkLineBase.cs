namespace Kelto;

/// <summary>What a unit says on an occasion.</summary>
[Unbuilt]
public sealed class TalkLineBase
{
    public void LoadCharacterLinePlot(int characterID, TalkLineScene scene, TalkLineState state, TalkLineRelationShip relationship)
    {
    }

    public void PlayRandomVoice(Action? doneAction, bool bStopOthers, bool bCanbebreak)
    {
    }
}
