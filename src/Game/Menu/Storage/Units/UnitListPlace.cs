/*
 * Declares the opening of the unit list and its armory handlers as static extension members of
 * ButtonFunctionTools. OpenArmoryUI packs the handlers into event args, and OpenCharacterListUI
 * passes these to the control held by MainManager.
 */
using Kelto.MainScene;

namespace Kelto;

public static class UnitListPlace
{
    static MainManager Menus => MainManager.GetInstance()!;

    extension(ButtonFunctionTools)
    {
        public static void OpenCharacterListUI(CharacterListUIEventArgs args)
        {
            if (ButtonFunctionTools.IsOpen("CharacterListUIScene"))
                ButtonFunctionTools.BackToMain(() => Menus.OpenUI(Menus.characterListUIControl, args));
        }

        /// <summary>The list of units, each of which opens its page.</summary>
        public static void OpenArmoryUI() => ButtonFunctionTools.OpenCharacterListUI(new CharacterListUIEventArgs(CallCharacterUI.Main)
        {
            OnClickAction = ButtonFunctionTools.ArmoryCharacterList_OnClicked,
            OnLongPressAction = ButtonFunctionTools.ArmoryCharacterList_OnClicked,
            ReturnBtnAction = ButtonFunctionTools.ArmoryCharacterList_OnReturn,
            isShowBreakUpBtn = true,
            isTopToggleActive = true,
        });

        // The spread copies the IDs of the list's cards into a new collection for the unit's page.
        // The callback refreshes the list only if its control exists at that time.
        public static void ArmoryCharacterList_OnClicked(long i_sbId, Dictionary<long, CharacterSlot> i_sbDict)
            => ButtonFunctionTools.OpenCharacterTool(i_sbId, [.. i_sbDict.Keys], static () => CharacterListUIControl.GetInstance()?.RefreshInfo());

        // Returning goes through SendSabrelStatusChange, which receives the step to the previous
        // screen as its callback.
        public static void ArmoryCharacterList_OnReturn()
            => User.SabrelNetwork.SendSabrelStatusChange(static () => Menus.ReturnPrevUI());
    }
}
