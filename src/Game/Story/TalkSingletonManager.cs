namespace Kelto;

/// <summary>Plays the stories.</summary>
[Unbuilt]
public sealed class TalkSingletonManager : Singleton<TalkSingletonManager>
{
    /// <summary>Ends the story that plays as if the player had skipped it.</summary>
    public void StopPlot()
    {
    }
}
