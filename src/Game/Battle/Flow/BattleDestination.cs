/*
 * Opens the battle scene under the given loading cover, looking up BattleManager only when SetUp
 * runs.
 */
using static Kelto.AddressableTools;

namespace Kelto;

public static partial class ButtonFunctionTools
{
    public static partial void OpenBattleScene(LoadUIType i_loadUIType)
        => new Destination("BattleScene") { HasShortcutMenu = false, Cover = i_loadUIType, SetUp = static () => BattleManager.GetInstance()!.InitSystem() }.Open();
}
