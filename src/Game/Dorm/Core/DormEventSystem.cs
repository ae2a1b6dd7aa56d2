using Kelto.Networking;

namespace Kelto.DormScene;

/// <summary>Shows over their heads who would like some attention, and who has a story to tell.</summary>
public sealed class DormEventSystem : IGameSystem
{
    readonly Latest news = new();
    List<long> favorabilityEventSBs = [];
    Dictionary<int, List<int>> storyEventDict = [];

    static DormNetwork Server => User.DormNetwork;

    /// <summary>Asks the server, and shows what is new.</summary>
    public Task RefreshDormEvent() => news.Take(Ask(Rooms.CurrentDorm.characterList), events =>
    {
        (favorabilityEventSBs, storyEventDict) = events;
        ShowEventBubble();
    });

    /// <summary>Gives bubbles to as many in the room as there are any; the next have theirs when these have been heard. Attention comes before stories.</summary>
    public void ShowEventBubble()
    {
        var (cares, tales) = (Rooms.baseUI.baseUIView.favorabilityEventBubbleList, Rooms.baseUI.baseUIView.storyEventBubbleList);
        foreach (var bubble in cares.Concat(tales)) bubble.Hide();
        foreach (var character in Core.GetSystem<DormCharacterModelSystem>()!.GetCurrentCharacters())
        {
            var (unit, stories) = (character.CharacterFlowID, storyEventDict.GetValueOrDefault(character.CharacterPresetID, []));
            if (favorabilityEventSBs.Contains(unit) && FindFree(cares) is { } care) care.Show(character.UponHeadUI, () => Listen(unit).Forget());
            else if (stories.Count > 0 && FindFree(tales) is { } tale)
            {
                var plot = stories[Chance.Between(0, stories.Count)];
                tale.Show(character.UponHeadUI, () => Tell(plot));
            }
        }
    }

    public void Release() => news.Drop();

    static EventBubble? FindFree(EventBubble[] bubbles) => Array.Find(bubbles, static bubble => !bubble.Object.ActiveSelf);

    static async Task<(List<long>, Dictionary<int, List<int>>)> Ask(List<long> residents)
    {
        var (cares, tales) = (Server.GetFavorabilityEvent(), Server.GetStoryEvent([.. residents]));
        return ((await cares)?.DormEventSBs ?? [], (await tales)?.PlotDict ?? []);
    }

    async Task Listen(long unit)
    {
        favorabilityEventSBs.Remove(unit);
        if (await Server.DoFavorabilityEvent(unit, left => favorabilityEventSBs = left) is null) return;
        if (Rooms != null) ShowEventBubble();
        GameManager.GetInstance()?.OpenSystemRemindUI($"陪{SabrelPreset.Instance.Find(User.SabrelNetwork.SabrelDict[unit].PresetID)?.name}說了一會兒話");
    }

    /// <summary>What the server gives for a story is celebrated when it has been told.</summary>
    void Tell(int plot)
        => TalkSingletonManager.Instance!.PlayPlot(PlotPreset.Instance.Find(plot)!.plotChild[0], () => Finish(plot).Forget(), bPlayOriBGM: true).Forget();

    async Task Finish(int plot)
    {
        if (await LoadUI.Cover(() => Server.DoStoryEvent(plot, static reward =>
        {
            if (reward.quantity > 0) Dialogs.OpenSpoilUI([reward], null, SpoilUI.SpoilGetType.Item);
        })) is not null && Rooms != null) await RefreshDormEvent();
    }
}
