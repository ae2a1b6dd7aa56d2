namespace Kelto.BattleScene;

[Unbuilt]
public class BattleSystem : IGameSystem
{
    /// <summary>On whom an effect acts at this moment.</summary>
    public Character? currentUtilitySelected;

    public List<DamageTemp> Damages { get; } = [];

    public Task Initialize() => Task.CompletedTask;

    public void Release()
    {
    }

    /// <summary>What the action of this moment does to a fighter.</summary>
    public List<DamageTemp> FindDamages(int undererBattleID) => Damages.FindAll(damage => damage.undererBattleID == undererBattleID);
}
