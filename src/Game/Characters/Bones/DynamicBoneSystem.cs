using Kelto.BattleScene;

namespace Kelto;

/// <summary>At the start of a battle, lets hair and cloth of the player's units swing if the player wants that.</summary>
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
