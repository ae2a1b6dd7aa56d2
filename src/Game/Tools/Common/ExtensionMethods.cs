using System.Collections;
using System.ComponentModel;
using System.Reflection;

namespace Kelto;

/// <summary>Helpers for animators, numbers, lists and enums.</summary>
public static class ExtensionMethods
{
    /// <summary>Changes to another animation state with a transition.</summary>
    /// <param name="canTrans2Self">True to restart the state if it is already playing.</param>
    public static void CrossFade(this Animator anim, string stateName, float transitionDuration, int layer, float normalizedTime, bool canTrans2Self)
    {
        if (canTrans2Self || anim.State(layer).Path != "Base Layer." + stateName) anim.CrossFade(stateName, transitionDuration, normalizedTime);
    }

    /// <summary>Plays several animation states one after the other, each for the duration of its clip.</summary>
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

    /// <summary>Returns the events of a clip that call this function; null if there are none.</summary>
    public static List<ClipEvent>? GetClipEvents(this AnimationClip? clip, string functionName)
    {
        if (clip is null)
        {
            Log.Warning("[ GetClipEvents ] Null reference exception.");
            return null;
        }
        var events = clip.Events.Where(clipEvent => clipEvent.Function == functionName).ToList();
        if (events.Count > 0) return events;
        Log.Warning($"[ GetClipEvents ] The clip '{clip.Name}' has no event '{functionName}'.");
        return null;
    }

    /// <summary>Shows an animation state in the same frame, without a transition.</summary>
    /// <param name="deltaTime">Time in the state, in seconds.</param>
    public static void PlayImmediately(this Animator anim, string stateName, float deltaTime)
    {
        anim.Play(stateName);
        anim.Advance(deltaTime);
    }

    public static int MinimumFormat(this int i_value, int i_minimum) => Math.Max(i_value, i_minimum);

    public static float Minimum(this float i_value, int i_minimum) => Math.Max(i_value, i_minimum);

    /// <summary>Rounds to the nearest integer and returns its lowest 8 bits.</summary>
    public static byte RoundToByte(this float value) => unchecked((byte)(int)MathF.Round(value));

    /// <summary>Removes the matching elements from a list and returns them.</summary>
    public static List<T> FindAndRemoveAll<T>(this List<T> list, Predicate<T> match)
    {
        var found = list.FindAll(match);
        list.RemoveAll(match);
        return found;
    }

    /// <summary>Returns the text of the value's <see cref="DescriptionAttribute"/>; null if it has none.</summary>
    public static string? GetDescription(this Enum value)
        => value.GetType().GetField(value.ToString())?.GetCustomAttribute<DescriptionAttribute>()?.Description;
}
