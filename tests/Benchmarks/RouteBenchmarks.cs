using BenchmarkDotNet.Attributes;
using Kelto;
using Kelto.BattleScene;

namespace Benchmarks;

/// <summary>
/// Calculates the path of a unit over 3 rocks. This runs while the player drags the landing position, and for each position that the computer tries. It must
/// take much less than 1 ms, without memory allocation.
/// </summary>
public class RouteBenchmarks
{
    readonly Fight fight = new(seed: 7) { MovementConfig = new AllWeaponConfig() };
    Character target = null!;
    float x;

    [GlobalSetup]
    public void Open()
    {
        Loop.Reset();
        GameLayers.Define();
        for (var i = 0; i < 6; i++)
        {
            var rock = new SceneObject("rock") { Layer = Layers.GetIndex(i % 2 == 0 ? "MovableObject1" : "MovableObject2") };
            rock.Transform.Position = new Vector3(i % 3 * 3 - 3, 0, i / 3 * 4);
            var box = rock.Add<BoxHDO>();
            (box.center, box.size) = (Vector3.UnitY * (i % 2 + 1) / 2, new Vector3(1.5f, i % 2 + 1, 1.5f));
            fight.Terrain.AddBattleCollider(box);
        }
        fight.nowActionCharacter = AddUnit(0, -7);
        fight.clickTargets.Add(target = AddUnit(5, 7));
        Approach();
    }

    [Benchmark]
    public void Approach() => fight.AddToClickTargets(target);

    [Benchmark]
    public void DragTheLanding() => fight.SetLandingPosition(new Vector3(x = (x + 0.1f) % 8 - 4, 0, 2));

    Character AddUnit(int battleID, float position) => fight.Characters.Add(new Character(fight, new EnemyPreset
    {
        ID = battleID, weaponType = "Short", hp = [1000], atk = [200], def = [50], agi = [1000], dex = [1], cri = [0], blc = [100], rng = 2, weight = 100, unyong = [10, 10],
    }, battleID, 1) { Position = new Vector3(position, 0, 0) });
}
