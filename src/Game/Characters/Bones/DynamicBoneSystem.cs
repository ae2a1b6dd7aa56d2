using Kelto.BattleScene;

namespace Kelto;

/// <summary>At the start of a battle, switches the simulation of moving hair and clothes on or off, as the player has set it.</summary>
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
