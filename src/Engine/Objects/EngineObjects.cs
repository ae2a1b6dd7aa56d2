namespace Engine;

public static class EngineObjects
{
    /// <summary>Returns null if the object is destroyed, so that <c>?.</c> and <c>??</c> work.</summary>
    public static T? OrNull<T>(this T? value) where T : EngineObject => value == null ? null : value;
}
