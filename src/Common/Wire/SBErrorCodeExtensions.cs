using System.ComponentModel;
using System.Reflection;

namespace Kelto;

public static class SBErrorCodeExtensions
{
    /// <summary>What an error is called toward the player; its name or number where there are no words for it.</summary>
    public static string GetDescription(this int code)
    {
        var name = ((SBErrorCode)code).ToString();
        return typeof(SBErrorCode).GetField(name)?.GetCustomAttribute<DescriptionAttribute>()?.Description ?? name;
    }

    /// <summary>Why a file could not be read or written, where the player can do something about it.</summary>
    public static SBErrorCode? FromStorage(Exception exception) => exception switch
    {
        // So Linux, macOS and Windows say that there is no room left, on the disk or for this user.
        IOException { HResult: 28 or 69 or 122 or unchecked((int)0x80070070) or unchecked((int)0x80070027) } => SBErrorCode.Storage_Full,
        UnauthorizedAccessException or IOException { HResult: 30 } => SBErrorCode.Storage_Closed,
        InvalidDataException => SBErrorCode.Storage_Damaged,
        _ => null,
    };
}
