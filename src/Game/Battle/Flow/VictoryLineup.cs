namespace Kelto.BattleScene;

/// <summary>Calculates the positions of the winners in the victory scene.</summary>
static class VictoryLineup
{
    /// <summary>
    /// Returns positions for the winners in a row. The unit that has decided the battle is in the middle, a little in front. It keeps its position if there is
    /// space for the whole row and nothing hides the winners from the camera. Otherwise, the row is at a better position nearby.
    /// </summary>
    /// <param name="first">The unit that has decided the battle.</param>
    /// <param name="ahead">Horizontal direction of view of the camera.</param>
    /// <returns>The position of each winner, from left to right.</returns>
    public static Dictionary<Character, Vector3> GetPositions(List<Character> winners, Character first, Vector3 ahead)
    {
        const float apart = 0.75f, near = 0.68f, behind = 0.2f, wings = 0.1f, spear = 0.2f, open = 3, step = 0.75f, edge = 1.5f;
        var fight = first.Fight;
        var right = Vector3.Cross(Vector3.UnitY, ahead);
        // All units hold their weapons in the right hand, and a spear would hide the unit on that side. So units with spears are at the left end of the row, or
        // have more space.
        var row = winners.Where(unit => unit != first).OrderBy(static unit => unit.WeaponType != WeaponType.Pole).ThenBy(unit => Vector3.Dot(unit.Position, right)).ToList();
        var front = row.Count / 2;
        row.Insert(front, first);
        var across = new float[row.Count];
        for (var i = 1; i < row.Count; i++) across[i] = across[i - 1] + (VictoryBehavior.GetPartner(i, row.Count) == i - 1 ? near : apart) + (row[i].WeaponType == WeaponType.Pole ? spear : 0);
        Character[] leaving = [.. fight.Characters.EnemyDictionary.Values.Where(static enemy => (enemy.model?.CharacterGameObject).Exists())];
        var currentPosition = Body.Of(first).Feet with { Y = 0 };
        var (reach, best, min) = (fight.Radius - edge, currentPosition, CostOf(currentPosition));
        for (var x = -reach; x <= reach; x += step)
            for (var z = -reach; z <= reach; z += step)
                if (CostOf(new Vector3(x, 0, z)) is var cost && cost < min) (best, min) = (new Vector3(x, 0, z), cost);
        return row.Index().ToDictionary(static one => one.Item, one => PlaceIn(best, one.Index));

        float CostOf(Vector3 middle)
        {
            var cost = Tools.GetDistanceHorizon(middle, currentPosition);
            for (var i = 0; i < row.Count; i++)
                for (var before = 0f; before <= open; before += 1)
                    if (!IsFree(PlaceIn(middle, i) - ahead * before, row[i].ColliderRadius)) cost += before == 0 ? 100 : 2;
            return cost;
        }

        Vector3 PlaceIn(Vector3 middle, int index)
            => middle + right * (across[index] - across[front]) + ahead * (index == front ? 0 : Math.Abs(index - front) == 1 ? behind : wings);

        // Returns whether a position is free. High grass and defeated enemies that are still visible also count as obstacles, because they would hide the
        // winners.
        bool IsFree(Vector3 position, float radius)
            => position.Length() < fight.Radius && !fight.Terrain.battleColliderList.Exists(piece => piece.IntersectCollider(new Circle(position, radius)))
            && !Array.Exists(leaving, enemy => Tools.GetDistanceHorizon(enemy.Position, position) < enemy.ColliderRadius + radius);
    }
}
