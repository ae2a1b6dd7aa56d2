using System.Collections;

namespace Kelto;

/// <summary>Gate through which a new unit appears. It first shows the light of the unit's element, then the unit's shadow, and then opens.</summary>
public abstract class MoonGate : Component
{
    /// <summary>The doors of the gate. A gate that breaks into parts has an identical copy for each part.</summary>
    [Authored] public List<GateDoors> doors = null!;
    [Authored] public AudioClip openSound = null!;

    /// <summary>One sound for each element, in the order of <c>FiveElements</c>.</summary>
    [Authored] public AudioClip[] elementSounds = null!;

    /// <summary>True if the unit keeps its eyes closed until its name appears.</summary>
    public virtual bool HasClosedEyes => true;

    protected GetSabrelData Unit { get; private set; } = null!;

    public void Prepare(GetSabrelData unit, Color light, FullBodyPicture body)
    {
        Unit = unit;
        foreach (var door in doors) door.Prepare(unit, light, body);
    }

    /// <summary>Plays the animation before the gate opens. A tap can interrupt it.</summary>
    public abstract IEnumerator Approach();

    /// <summary>Opens the gate. The animation takes less than half a second.</summary>
    public abstract void Open();

    protected static void Play(AudioClip sound) => AudioController.Instance?.PlaySE(sound);

    protected void LightUp(float seconds)
    {
        if (Unit.Element != FiveElements.Null) Play(elementSounds[(int)Unit.Element - 1]);
        foreach (var door in doors) door.ShowLight(Unit.Element, seconds);
    }

    protected void MoveShadow(float nearness, float darkness, float seconds)
    {
        foreach (var door in doors) door.MoveShadow(nearness, darkness, seconds);
    }
}
