namespace Kelto.BattleScene;

/// <summary>Chooses for the foes, and for units of the player that fight by themselves.</summary>
[Unbuilt]
public sealed class AISystem : IGameSystem
{
    /// <summary>Aims for whose turn it is. Without a target she stands by.</summary>
    public void Choose(Fight fight)
    {
        var actor = fight.nowActionCharacter!;
        var foes = actor.Faction == Faction.Sabrel ? fight.Characters.EnemyAliveList : fight.Characters.SabrelAliveList;
        if (foes.MinBy(foe => Tools.GetDistanceHorizon(actor.Position, foe.Position)) is not { } target) return;
        fight.AddToClickTargets(target);
        fight.LandAt(target.Position - Tools.GetDirectionHorizon(actor.Position, target.Position) * (actor.ColliderRadius + target.ColliderRadius));
    }
}
