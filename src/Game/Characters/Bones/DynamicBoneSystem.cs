using Kelto.BattleScene;

namespace Kelto;

/// <summary>Applies the player's setting for the simulation of hair and clothes at the start of a battle.</summary>
public sealed class DynamicBoneSystem : IGameSystem
{
    public Task Initialize()
    {
        var isOn = ConfigTools.UserConfig!.optionSetting.qualityData.physicalSimulation;
        foreach (var unit in Core.GetSystem<CharacterSystem>()!.SabrelDictionary.Values)
            DynamicBoneManager.SwitchChange(unit.Appearance.SceneObject!, isOn);
        return Task.CompletedTask;
    }

    public void Release()
    {
    }
}
