using System.Collections;

namespace Kelto.BattleScene;

/// <summary>Plays what an attack has brought about, in the manner of somebody's weapon. The rules are done with it by then.</summary>
public abstract class IMovement(Character owner)
{
    protected Character Owner => owner;

    /// <summary>The manner of her weapon.</summary>
    public static IMovement Of(Character unit) => new PlainMovement(unit);

    /// <summary>Fetches what she will show.</summary>
    public virtual Task Load() => Task.CompletedTask;

    /// <summary>The whole attack of whose turn it is, from the first step to where she lands.</summary>
    /// <param name="OnDamaged">Hears of each hit when it is seen.</param>
    public abstract IEnumerator _Process(Action<ProcessedData> OnDamaged);

    /// <summary>The seconds of a state; 0 where she has none of that name.</summary>
    public float GetAnimatorStateLength(string stateName) => owner.model?.CharacterAnimatorController?.Clip(stateName)?.Length ?? 0;

    /// <summary>Lets somebody reel from a hit, and says for how long.</summary>
    public float SetBeatenType(Character unit, Vector3 nowPosition)
    {
        unit.model?.PlayAnimation("1_BeatenS01");
        return GetAnimatorStateLength("1_BeatenS01");
    }

    /// <summary>Lets somebody stand as the ground wants it.</summary>
    public void SetStandType(Character unit, Vector3 nowPosition, bool isForce) => unit.model?.Animator?.CrossFade("Stand01", isForce ? 0 : 0.15f);
}
