namespace Engine;

public static class EngineObjects
{
    /// <summary>Makes a destroyed object a real null, so that <c>?.</c> and <c>??</c> see it.</summary>
    public static T? OrNull<T>(this T? value) where T : EngineObject => value == null ? null : value;
}
