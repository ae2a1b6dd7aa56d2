/*
 * Reports the tip's position as taken while the battle info panel is visible or the dormitory
 * interaction has a current character.
 */
using Kelto.BattleScene;
using Kelto.DormScene;

namespace Kelto;

public sealed partial class TutorialTipShowUI
{
    private partial bool IsPositionTaken => Core.GetUI<BattleInfoUI>() is { IsVisible: true } || DormManager.GetInstance()?.interactUI.CurrentCharacter is not null;
}
