/*
 * Finds a command's Description text by reflection on the enum field of the same name.
 */
using System.ComponentModel;
using System.Reflection;

namespace Kelto.Networking;

public static class SBCommandExtensions
{
    /// <summary>
    /// An undefined number such as 4 has no field and yields "4".
    /// </summary>
    public static string GetDescription(this SBCommand command)
        => typeof(SBCommand).GetField(command.ToString())?.GetCustomAttribute<DescriptionAttribute>()?.Description ?? command.ToString();
}
