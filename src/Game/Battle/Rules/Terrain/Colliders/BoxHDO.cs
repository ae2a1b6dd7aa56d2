/*
 * Links a box collider to the terrain effect on the same object; until Init has found that effect,
 * CheckBattleEvent does nothing.
 */
using Kelto.BattleScene;

namespace Kelto;

public sealed class BoxHDO : BoxBattleCollider, IHeightDifferenceObject
{
    public BattleEvent? battleEvent { get; private set; }

    public void Init()
    {
        battleEvent = Object.Get<BattleEvent>();
        battleEvent?.Init();
    }

    public void CheckBattleEvent(List<Character> characterList) => battleEvent.OrNull()?.Check(this, characterList);
}
