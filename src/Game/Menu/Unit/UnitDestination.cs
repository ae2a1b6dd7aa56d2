/*
 * Opens the page of a unit from other screens. The public methods differ only in how they fill the
 * page; they pass that step to OpenUnit, which finds or loads the page, awaits the filling and
 * then shows it. ReopenUnitPageOnReturn stores the same steps for later, so that they run when the
 * player comes back.
 */
using Kelto.MainScene;

namespace Kelto;

public static partial class ButtonFunctionTools
{
    const string UnitScene = "CharacterToolUIScene";

    public static partial void OpenCharacterTool(long sbID, Action? i_returnAction)
        => OpenCharacterTool(sbID, [sbID], i_returnAction);

    public static partial void OpenCharacterTool(long sbID, List<long> i_sbList, Action? i_returnAction)
        => OpenUnit(tool => tool.SetSbInfo_Sabrel(sbID, i_sbList, CharacterToolUI.Tab.Info), i_returnAction);

    public static partial void OpenCharacterTool_Highlight(List<int> i_sbList) => OpenUnit(tool => tool.SetSbInfo_SbPreset(i_sbList[0], i_sbList));

    /// <summary>Reopens the page of a unit when the player returns from another screen or scene. Call this method before that screen or scene opens.</summary>
    /// <param name="inWardrobe">Whether the unit's wardrobe opens over the page.</param>
    public static void ReopenUnitPageOnReturn(long sbID, bool inWardrobe)
    {
        // Read now and captured, because the list may no longer be open when the callback runs.
        var hasList = MainManager.GetInstance() is not null && CharacterListUIControl.GetInstance()?.IsVisible() == true;
        GameManager.GetInstance()!.ReopenOnReturn(() =>
        {
            // The list must open first: the next line takes the units to leaf through from its
            // slots.
            if (hasList) OpenArmoryUI();
            List<long> units = hasList ? [.. CharacterListUIControl.GetInstance()!.characterListView.slotDict.Keys] : [sbID];
            OpenUnit(async tool =>
            {
                await tool.SetSbInfo_Sabrel(sbID, units, CharacterToolUI.Tab.Info);
                if (inWardrobe) SkinUIControl.GetInstance()!.OpenUI(sbID, tool.Refresh);
            }, static () => CharacterListUIControl.GetInstance()?.RefreshInfo());
        });
    }

    static void OpenUnit(Func<CharacterToolUIControl, Task> prepare, Action? goBack = null)
    {
        // An existing page is used at once. Otherwise its scene is loaded and Show runs as the
        // callback; if IsOpen refuses the scene, nothing happens.
        if (CharacterToolUIControl.GetInstance() is not null) Show().Forget();
        else if (IsOpen(UnitScene)) GameManager.GetInstance()!.LoadSceneAdditive(UnitScene, Show);

        async Task Show()
        {
            var tool = CharacterToolUIControl.GetInstance()!;
            // Replaced at each opening, so closing the page runs the goBack of the latest caller.
            tool.m_onReturnToPrevScene = () =>
            {
                ScreenTransition.Begin(isReturn: true);
                tool.HideUI(null);
                goBack?.Invoke();
            };
            // Awaited before the transition and ShowUI, so the page does not appear with the data
            // of the previous unit.
            await prepare(tool);
            ScreenTransition.Begin(isReturn: false);
            tool.ShowUI(null);
        }
    }
}
