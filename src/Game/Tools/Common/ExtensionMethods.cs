using System.Collections;
using System.ComponentModel;
using System.Reflection;

namespace Kelto;

/// <summary>Small helpers for animators, numbers, lists and enumerations.</summary>
public static class ExtensionMethods
{
    /// <param name="canTrans2Self">Whether a state that plays already begins anew.</param>
    public static void CrossFade(this Animator anim, string stateName, float transitionDuration, int layer, float normalizedTime, bool canTrans2Self)
    {
        if (canTrans2Self || anim.State(layer).Path != "Base Layer." + stateName) anim.CrossFade(stateName, transitionDuration, normalizedTime);
    }

    /// <summary>Plays one after the other, each for the length of its clip.</summary>
    public static void MultiCrossFade(this Animator anim, float duration, int layer, Action onComplete, params string[] clipNames)
        => Routines.Start(_MultiCrossFade(anim, duration, layer, onComplete, clipNames));

    static IEnumerator _MultiCrossFade(Animator anim, float duration, int layer, Action onComplete, string[] clipNames)
    {
        foreach (var name in clipNames)
        {
            anim.CrossFade(name, duration, layer, 0, false);
            yield return Wait.Seconds(anim.GetClipLength(name));
        }
        onComplete();
    }

    public static AnimationClip? GetClip(this Animator anim, string clipName) => anim.Controller?.Clip(clipName);

    public static float GetClipLength(this Animator anim, string clipName)
    {
        if (anim.GetClip(clipName) is { } clip) return clip.Length;
        Log.Warning("[ GetClipLength ] Clip name is unknown.");
        return 0;
    }

    /// <summary>The moments at which a clip calls a function; null where it never does.</summary>
    public static List<ClipEvent>? GetClipEvents(this AnimationClip? clip, string functionName)
    {
        if (clip is null)
        {
            Log.Warning("[ GetClipEvents ] Null reference exception.");
            return null;
        }
        var events = clip.Events.Where(called => called.Function == functionName).ToList();
        if (events.Count > 0) return events;
        Log.Warning($"[ GetClipEvents ] The clip '{clip.Name}' has no event '{functionName}'.");
        return null;
    }

    /// <summary>Shows the pose of a state still in this frame.</summary>
    public static void PlayImmediately(this Animator anim, string stateName, float deltaTime)
    {
        anim.Play(stateName);
        anim.Advance(deltaTime);
    }

    public static int MinimumFormat(this int i_value, int i_minimum) => Math.Max(i_value, i_minimum);

    public static float Minimum(this float i_value, int i_minimum) => Math.Max(i_value, i_minimum);

    /// <summary>The nearest whole number, of which a byte holds the last eight bits.</summary>
    public static byte RoundToByte(this float value) => unchecked((byte)(int)MathF.Round(value));

    /// <summary>Takes out of a list what fits.</summary>
    public static List<T> FindAndRemoveAll<T>(this List<T> list, Predicate<T> match)
    {
        var found = list.FindAll(match);
        list.RemoveAll(match);
        return found;
    }

    /// <summary>What <see cref="DescriptionAttribute"/> says of a value; null where it says nothing.</summary>
    public static string? GetDescription(this Enum value)
        => value.GetType().GetField(value.ToString())?.GetCustomAttribute<DescriptionAttribute>()?.Description;
}
