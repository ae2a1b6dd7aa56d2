using System.Collections;

namespace Kelto;

/// <summary>How a unit comes for the first time: behind a gate one sees her light, then her shadow, until it opens.</summary>
public abstract class MoonGate : Component
{
    /// <summary>All of them look alike; a gate that breaks has several.</summary>
    [Authored] public List<GateDoors> doors = null!;
    [Authored] public AudioClip openSound = null!;

    /// <summary>One for each element, in their order.</summary>
    [Authored] public AudioClip[] elementSounds = null!;

    /// <summary>Whether she looks up only when her name is told.</summary>
    public virtual bool ShutsHerEyes => true;

    protected GetSabrelData Unit { get; private set; } = null!;

    public void Prepare(GetSabrelData unit, Color light, FullBodyPicture body)
    {
        Unit = unit;
        foreach (var door in doors) door.Prepare(unit, light, body);
    }

    /// <summary>Until it opens. It may be cut short.</summary>
    public abstract IEnumerator Approach();

    /// <summary>Gives way, in less than half a second.</summary>
    public abstract void Open();

    protected static void Play(AudioClip sound) => AudioController.Instance?.PlaySE(sound);

    protected void LightUp(float seconds)
    {
        if (Unit.Element != FiveElements.Null) Play(elementSounds[(int)Unit.Element - 1]);
        foreach (var door in doors) door.Light(Unit.Element, seconds);
    }

    protected void Stand(float nearness, float darkness, float seconds)
    {
        foreach (var door in doors) door.Stand(nearness, darkness, seconds);
    }
}
