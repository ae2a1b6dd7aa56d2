using Kelto.MainScene;

namespace Kelto;

public static class UnitPlace
{
    const string Scene = "CharacterToolUIScene";

    extension(ButtonFunctionTools)
    {
        public static void OpenCharacterTool(long sbID, Action? i_returnAction = null)
            => ButtonFunctionTools.OpenCharacterTool(sbID, [sbID], i_returnAction);

        /// <summary>Shows the page of one of the player's units over what is open, from which the player can leaf through others.</summary>
        public static void OpenCharacterTool(long sbID, List<long> i_sbList, Action? i_returnAction)
            => Open(tool => tool.SetSbInfo_Sabrel(sbID, i_sbList, CharacterToolUI.Tab.Info), i_returnAction);

        /// <summary>The same for units that the player need not own.</summary>
        public static void OpenCharacterTool_Highlight(List<int> i_sbList) => Open(tool => tool.SetSbInfo_SbPreset(i_sbList[0], i_sbList));
    }

    static void Open(Func<CharacterToolUIControl, Task> prepare, Action? goBack = null)
    {
        if (CharacterToolUIControl.GetInstance() is not null) Show().Forget();
        else if (ButtonFunctionTools.IsOpen(Scene)) GameManager.GetInstance()!.LoadSceneAdditive(Scene, Show);

        async Task Show()
        {
            var tool = CharacterToolUIControl.GetInstance()!;
            tool.m_onReturnToPrevScene = () =>
            {
                Parting.Begin(isWayBack: true);
                tool.HideUI(null);
                goBack?.Invoke();
            };
            await prepare(tool);
            Parting.Begin(isWayBack: false);
            tool.ShowUI(null);
        }
    }
}
