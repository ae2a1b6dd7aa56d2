namespace Kelto.Networking;

/// <summary>Saves the player's tutorial progress on the server.</summary>
public sealed class TutorialNetwork(UserNetwork hub) : BaseNetwork(hub)
{
    /// <summary>Adds a topic to the finished topics of the tutorial.</summary>
    /// <param name="handleError">Error handler. Returns true if it has handled the error. Otherwise, the player sees an error message.</param>
    public Task<TutorialResponse?> SaveTutorial(int tutorialStatus, Action? action = null, Func<SBErrorCode, bool>? handleError = null)
        => Request<TutorialResponse>("tutorial/savetutorial", new TutorialRequest { TutorialStatus = tutorialStatus }, reply =>
        {
            userNetwork.Player.TutorialStatus = reply.TutorialStatus;
            action?.Invoke();
        }, handleError);

    /// <summary>
    /// Counts an action of the player for the tutorial quests. Errors are ignored, because they must not interrupt a battle. Returns false after a failure.
    /// </summary>
    public Task<bool> TutorialQuest(TutorialQuestEnum questType)
        => TryRequest<TutorialQuestResponse>("Tutorial/TutorialQuest", new TutorialQuestRequest { TutorialQuestType = questType }, handleError: static _ => true);
}
