using Kelto.Networking;

namespace Kelto.DormScene;

/// <summary>Shows bubbles above characters that want to talk with the player or can tell a story.</summary>
public sealed class DormEventSystem : IGameSystem
{
    readonly LatestLoad latestRequest = new();
    List<long> favorabilityEventSBs = [];
    Dictionary<int, List<int>> storyEventDict = [];

    static DormNetwork Server => User.DormNetwork;

    /// <summary>Asks the server which characters of the current room want to talk or can tell a story, and updates the bubbles.</summary>
    public Task RefreshDormEvent() => latestRequest.Run(RequestEvents(Rooms.CurrentDorm.characterList), events =>
    {
        (favorabilityEventSBs, storyEventDict) = events;
        ShowEventBubble();
    });

    /// <summary>
    /// Assigns the bubbles to characters in the room. If there are more events than bubbles, the next ones appear after the player has tapped a bubble. If a
    /// character wants to talk and can also tell a story, the bubble for the talk appears.
    /// </summary>
    public void ShowEventBubble()
    {
        var (talkBubbles, storyBubbles) = (Rooms.baseUI.baseUIView.favorabilityEventBubbleList, Rooms.baseUI.baseUIView.storyEventBubbleList);
        foreach (var bubble in talkBubbles.Concat(storyBubbles)) bubble.Hide();
        foreach (var character in Core.GetSystem<DormCharacterModelSystem>()!.GetCurrentCharacters())
        {
            var (unit, stories) = (character.CharacterFlowID, storyEventDict.GetValueOrDefault(character.CharacterPresetID, []));
            if (favorabilityEventSBs.Contains(unit) && FindHidden(talkBubbles) is { } talkBubble) talkBubble.Show(character.UponHeadUI, () => TalkWith(unit).Forget());
            else if (stories.Count > 0 && FindHidden(storyBubbles) is { } storyBubble)
            {
                var plot = stories[Chance.Between(0, stories.Count)];
                storyBubble.Show(character.UponHeadUI, () => PlayStory(plot));
            }
        }
    }

    public void Release() => latestRequest.Cancel();

    static EventBubble? FindHidden(EventBubble[] bubbles) => Array.Find(bubbles, static bubble => !bubble.Object.ActiveSelf);

    static async Task<(List<long>, Dictionary<int, List<int>>)> RequestEvents(List<long> residents)
    {
        var (talkBubbles, storyBubbles) = (Server.GetFavorabilityEvent(), Server.GetStoryEvent([.. residents]));
        return ((await talkBubbles)?.DormEventSBs ?? [], (await storyBubbles)?.PlotDict ?? []);
    }

    async Task TalkWith(long unit)
    {
        favorabilityEventSBs.Remove(unit);
        if (await Server.DoFavorabilityEvent(unit, remaining => favorabilityEventSBs = remaining) is null) return;
        if (Rooms.Exists()) ShowEventBubble();
        GameManager.GetInstance()?.OpenSystemRemindUI($"陪{SabrelPreset.Instance.Find(User.SabrelNetwork.SabrelDict[unit].PresetID)?.name}說了一會兒話");
    }

    /// <summary>Plays a story. The player receives its reward at the end.</summary>
    void PlayStory(int plot)
        => TalkSingletonManager.Instance!.PlayPlot(PlotPreset.Instance.Find(plot)!.plotChild[0], () => FinishStory(plot).Forget(), bPlayOriBGM: true).Forget();

    async Task FinishStory(int plot)
    {
        if (await LoadUI.Cover(() => Server.DoStoryEvent(plot, static reward =>
        {
            if (reward.quantity > 0) Dialogs.OpenSpoilUI([reward], null, SpoilUI.SpoilGetType.Item);
        })) is not null && Rooms.Exists()) await RefreshDormEvent();
    }
}
