/*
 * Opens the list of units and handles its use as the armory, where a tap and a long press both
 * open the unit's page. The handlers travel in the event args, and the list control is looked up
 * through MainManager.
 */
using Kelto.MainScene;

namespace Kelto;

public static partial class ButtonFunctionTools
{
    static MainManager Menus => MainManager.GetInstance()!;

    public static void OpenCharacterListUI(CharacterListUIEventArgs args)
    {
        // If IsOpen returns false, the call does nothing. The control is read only when BackToMain
        // runs the callback.
        if (IsOpen("CharacterListUIScene"))
            BackToMain(() => Menus.OpenUI(Menus.characterListUIControl, args));
    }

    public static partial void OpenArmoryUI() => OpenCharacterListUI(new CharacterListUIEventArgs(CallCharacterUI.Main)
    {
        OnClickAction = ArmoryCharacterList_OnClicked,
        OnLongPressAction = ArmoryCharacterList_OnClicked,
        ReturnBtnAction = ArmoryCharacterList_OnReturn,
        isShowBreakUpBtn = true,
        isTopToggleActive = true,
    });

    public static void ArmoryCharacterList_OnClicked(long i_sbId, Dictionary<long, CharacterSlot> i_sbDict)
        => OpenCharacterTool(i_sbId, [.. i_sbDict.Keys], static () => CharacterListUIControl.GetInstance()?.RefreshInfo());

    public static void ArmoryCharacterList_OnReturn()
        => User.SabrelNetwork.SendSabrelStatusChange(static () => Menus.ReturnPrevUI());
}
