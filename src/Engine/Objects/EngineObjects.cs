using System.Diagnostics.CodeAnalysis;

namespace Engine;

public static class EngineObjects
{
    /// <summary>Returns false if the object is null or destroyed.</summary>
    public static bool Exists([NotNullWhen(true)] this EngineObject? value) => value is { IsDestroyed: false };

    /// <summary>Returns null if the object is destroyed, so that <c>?.</c> and <c>??</c> work.</summary>
    public static T? OrNull<T>(this T? value) where T : EngineObject => value.Exists() ? value : null;
}
