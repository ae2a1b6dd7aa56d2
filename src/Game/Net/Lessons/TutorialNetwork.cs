namespace Kelto.Networking;

/// <summary>Which parts of the tutorial are done.</summary>
public sealed class TutorialNetwork(UserNetwork hub) : BaseNetwork(hub)
{
    /// <summary>Adds a part to those that are done.</summary>
    /// <param name="refused">Says whether it has dealt with a failure.</param>
    public Task<TutorialResponse?> SaveTutorial(int tutorialStatus, Action? action = null, Func<SBErrorCode, bool>? refused = null)
        => Ask<TutorialResponse>("tutorial/savetutorial", new TutorialRequest { TutorialStatus = tutorialStatus }, reply =>
        {
            userNetwork.Player.TutorialStatus = reply.TutorialStatus;
            action?.Invoke();
        }, refused);

    /// <summary>Counts that the player has looked at something. A failure only costs her that, not the battle in which she is.</summary>
    public Task<bool> TutorialQuest(TutorialQuestEnum questType)
        => Do<TutorialQuestResponse>("Tutorial/TutorialQuest", new TutorialQuestRequest { TutorialQuestType = questType }, refused: static _ => true);
}
