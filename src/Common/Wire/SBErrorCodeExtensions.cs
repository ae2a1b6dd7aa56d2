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
}
