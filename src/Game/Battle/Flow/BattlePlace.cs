/*
 * Opens the battle scene behind the given loading screen, and runs BattleManager.InitSystem as the
 * scene's set-up to build the battle.
 */
using static Kelto.AddressableTools;

namespace Kelto;

public static class BattlePlace
{
    extension(ButtonFunctionTools)
    {
        public static void OpenBattleScene(LoadUIType i_loadUIType)
            => new Place("BattleScene") { HasShortcutMenu = false, Cover = i_loadUIType, SetUp = static () => BattleManager.GetInstance()!.InitSystem() }.Open();
    }
}
