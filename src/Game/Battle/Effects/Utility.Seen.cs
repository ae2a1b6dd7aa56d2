namespace Kelto.BattleScene;

// What is seen and heard of it, when the action is shown in which it acted.
public partial class Utility
{
    /// <summary>What is seen for as long as somebody has it.</summary>
    SceneObject? effectTemp;

    /// <summary>The signs by which others are told of it.</summary>
    public List<ShowUtilityData> UtilityDisplayData => ShowUtilityData.Of(this);

    /// <summary>It has acted on somebody.</summary>
    public void Acting(Character unit)
    {
        ShowOnce(unit, Preset.startEffect, Preset.startEffectPoint, Preset.startSound, isFollowed: true).Forget();
        Work.Shown?.Invoke(this, unit);
    }

    /// <summary>It has come to stay with somebody. Of several of a kind only one is seen.</summary>
    public void ActingOnBuffAdd(Character unit)
    {
        AudioController.Instance?.PlaySE(Preset.startSound).Forget();
        if (unit.buffList.Count(buff => buff.Command == Command) <= 1) Last().Forget();

        async Task Last()
        {
            await ObjectPooling.RegisterParticle(Preset.effect, 0);
            // It may have gone meanwhile.
            if (!unit.buffList.Contains(this) || unit.model is not { } model) return;
            effectTemp = ObjectPooling.CreateParticle(Preset.effect);
            model.SetEffectTransform(At(Preset.effectPoint), effectTemp?.Transform, true);
        }
    }

    /// <summary>It has left somebody.</summary>
    public void ActingOnBuffRemove(Character unit)
    {
        StopLoopEffect();
        ShowOnce(unit, Preset.endEffect, Preset.endEffectPoint, Preset.endSound, isFollowed: false).Forget();
    }

    public void StopLoopEffect()
    {
        effectTemp.OrNull()?.ActiveSelf = false;
        effectTemp = null;
    }

    static BodyParts At(string point) => Parser.ToEnum(point, BodyParts.Hip);

    static async Task ShowOnce(Character unit, string effect, string point, string sound, bool isFollowed)
    {
        AudioController.Instance?.PlaySE(sound).Forget();
        await ObjectPooling.RegisterParticle(effect, 0);
        unit.model?.ShowEffect(effect, At(point), isFollowed);
    }
}
