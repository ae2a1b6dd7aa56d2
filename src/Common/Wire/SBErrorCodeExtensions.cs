using System.ComponentModel;
using System.Reflection;

namespace Kelto;

public static class SBErrorCodeExtensions
{
    /// <summary>Returns the text of an error for the player. Without a text, returns its name or number.</summary>
    public static string GetDescription(this int code)
    {
        var name = ((SBErrorCode)code).ToString();
        return typeof(SBErrorCode).GetField(name)?.GetCustomAttribute<DescriptionAttribute>()?.Description ?? name;
    }

    /// <summary>
    /// Returns the error code for a failed file access if the player can solve the problem, for example by freeing space on the disk. Null for all other
    /// errors.
    /// </summary>
    public static SBErrorCode? FromStorage(Exception exception) => exception switch
    {
        // Error numbers for a full disk or quota on Linux, macOS and Windows.
        IOException { HResult: 28 or 69 or 122 or unchecked((int)0x80070070) or unchecked((int)0x80070027) } => SBErrorCode.Storage_Full,
        UnauthorizedAccessException or IOException { HResult: 30 } => SBErrorCode.Storage_Closed,
        InvalidDataException => SBErrorCode.Storage_Damaged,
        _ => null,
    };
}
