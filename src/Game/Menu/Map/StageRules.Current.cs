/*
 * Reads the current stage from the map's control; null without one.
 */
namespace Kelto.MainScene;

public static partial class StageRules
{
    public static partial StagePreset? Current => MapUIControl.GetInstance()?.StagePreset;
}
