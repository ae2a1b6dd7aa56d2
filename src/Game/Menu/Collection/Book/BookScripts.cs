/*
 * Opens the collection through the game's own menu and shows one companion or enemy in it. Each
 * script name selects an ID and the taps that lead on to a bookmark, a row or a viewer. All of
 * them go through Open, which fills in unlocked content first.
 */
using Kelto;
using Kelto.MainScene;
using Kelto.Networking;

namespace Launcher;

sealed class BookScripts : UiScripts
{
    const int Smith = 9, Singer = 10, Enemy = 11, HeardTalk = 5009;

    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["collection-character"] = visitor => Open(visitor, Smith, isCompanion: true),
        ["collection-voice"] = visitor => Open(visitor, Smith, isCompanion: true, "Bookmarks/話語", "Lines/Viewport/Content/VoiceRow(Clone)/Row"),
        ["collection-plot"] = visitor => Open(visitor, Smith, isCompanion: true, "Bookmarks/劇情", "Shared/嗓門與算盤/Row"),
        ["collection-skin"] = visitor => Open(visitor, Smith, isCompanion: true, "Bookmarks/服裝"),
        ["collection-foe"] = visitor => Open(visitor, Enemy, isCompanion: false),
        ["viewer"] = visitor => Open(visitor, Singer, isCompanion: true, "Views/Battle"),
        ["viewer-picture"] = visitor => Open(visitor, Singer, isCompanion: true, "Painted/Wide"),
    };

    /// <summary>Opens the details of a companion or an enemy for a screenshot. Some voice lines and stories are unlocked.</summary>
    static async Task Open(Visitor visitor, int id, bool isCompanion, params string[] tapped)
    {
        await InGame(visitor, "Buttons/Season/Collection");
        var network = User.IllustrationNetwork;
        // Unlocks the voice lines with sbFavLevel 0 or 1, for instance, but not those with 2. This
        // and the plots below are set before ShowCharacterInfo, so the page is built with them.
        network.UpdateIllustrationTalkLine(TalkLinePreset.Instance.Datas.Where(static row => row.sbFavLevel <= 1).Select(static row => row.ID));
        network.UpdatePlotDict(new Plot { PresetID = HeardTalk, IsUnlock = true, IsFinished = true, WatchedChildPlot = 1 }, new Plot { PresetID = 1009, IsUnlock = true });
        // The instance is expected to exist because InGame was given the path to the collection.
        IllustrationUIControl.GetInstance()!.ShowCharacterInfo(id, isCompanion);
        await visitor.WaitUntilLoaded();
        await visitor.Tap(tapped);
    }
}
