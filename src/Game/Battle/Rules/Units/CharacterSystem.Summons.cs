using Kelto.BattleScene;

namespace Kelto;

// Creates enemies that are summoned during a battle.
public sealed partial class CharacterSystem
{
    const int MaxEnemies = 5, MaxTries = 1000;

    /// <summary>Adds an enemy to the battle, unless the maximum number of enemies is reached. The scene adds its model afterwards.</summary>
    /// <param name="startPosition">Number of the preferred start position, from 1. If it does not exist or is not free, the enemy gets a random position.</param>
    public async Task Summon(int presetID, int level, int startPosition)
    {
        if (EnemyAliveList.Count >= MaxEnemies || EnemyPreset.Instance.Find(presetID) is not { } row) return;
        var battleID = FirstEnemy;
        while (EnemyDictionary.ContainsKey(battleID)) battleID++;

        var unit = new Character(fight, row, battleID, level, await LoadAsset(row.prefab));
        if (enemyStartPositions.ElementAtOrDefault(startPosition - 1) is { } wantedPosition) unit.Enter(wantedPosition);
        else ComeAnywhere();
        for (var tries = 0; !IsFree(unit); tries++)
        {
            if (tries == MaxTries) return;
            ComeAnywhere();
        }
        if (SabrelAliveList.MinBy(other => Tools.GetDistanceHorizon(other.Position, unit.Position)) is { } nearest) unit.Face(nearest);
        Add(unit);
        unit.IsWeightChange = true;
        fight.Rules.UsePassiveSkill(unit);

        void ComeAnywhere()
            => unit.FallPosition = unit.Position = new Vector3(fight.Dice.Between(-fight.Radius, fight.Radius), 0, fight.Dice.Between(-fight.Radius, fight.Radius));
    }

    bool IsFree(Character unit)
        => Tools.GetDistanceHorizon(unit.Position, Vector3.Zero) <= fight.Radius
            && !GetAllCharacter().Exists(other => new Circle(other.Position, other.ColliderRadius).Intersect(unit.Position, unit.ColliderRadius))
            && !fight.Terrain.PredictivePathBattleHDO.Exists(piece => piece.IntersectCollider(new Circle(unit.Position, unit.ColliderRadius)));
}
