/*
 * Checks formations: shapes made by companions who stand around an enemy, which change morale and
 * the order of turns. Some tests call the rules directly with units at chosen positions. The
 * others play in the game client, from the marked landing corner to the cut-in and its removal.
 * Positions are passed as a function, so a shape can be checked for places where the units do not
 * stand yet.
 */
using Kelto.BattleScene;
using static Kelto.Tests.BattleField;

namespace Kelto.Tests;

public sealed class FormationTests
{
    /// <summary>
    /// A square with sides of 4 around the origin. The corners are listed in order along its edge.
    /// </summary>
    static readonly Vector3[] square = [new(-2, 0, -2), new(2, 0, -2), new(2, 0, 2), new(-2, 0, 2)];

    [Fact]
    public void FormationRaisesMoraleOfMembersAndLowersThatOfEnemies()
    {
        using var tables = new TableFiles();
        Content.Open(Content.FindShippedFolder());
        tables.World.Run(ConfigTools.LoadGameConfig);
        // This row fixes the morale changes at 10 for members and -5 for enemies, so that the
        // shipped table does not matter.
        tables.Write("Formation", """[{ "ID": 1, "type": "Triangle", "formationUnyong": [10, -5] }]""").Load(FormationPreset.Instance.InitializeAsync);
        var battle = new SmallFight();
        var allies = new[] { battle.AddCompanion(), battle.AddCompanion(), battle.AddCompanion() };
        var (inside, outside) = (battle.AddEnemy(), battle.AddEnemy());
        // The sides are 5, 4.97 and 4.97 long, close to an equal triangle. One enemy is inside it,
        // the other is behind its base.
        foreach (var (unit, position) in allies.Zip<Character, Vector3>([new(-2.5f, 0, 0), new(2.5f, 0, 0), new(0, 0, 4.3f)])) unit.Position = position;
        (inside.Position, outside.Position) = (new Vector3(0, 0, 1), new Vector3(0, 0, -3));
        var formations = battle.Fight.Formations;

        var found = formations.Find(allies[0], static unit => unit.Position);
        Assert.Equal((FormationType.Triangle, 3), (found?.Type, found?.Members.Length));
        Assert.Equal([inside], formations.FindEnemiesInside(found!));

        // Only the change matters, so the values are read just before the launch.
        var (morale, enemyMorale) = (allies[1].GetUnyoungValue(), inside.GetUnyoungValue());
        formations.Launch(allies[0], found!, []);
        Assert.Equal((morale + 10, enemyMorale - 5), (allies[1].GetUnyoungValue(), inside.GetUnyoungValue()));
        Assert.Equal(enemyMorale, outside.GetUnyoungValue());

        battle.BeginTurn(allies[0]);
        // With all waiting times at 0, nothing but the formation can decide who comes last.
        foreach (var unit in battle.Fight.Characters.OrderingList) unit.Attr.CurrentWeight = 0;
        // The formation takes 5 morale, which leaves 0. An enemy without morale moves to the end
        // of the order.
        inside.InitUnyoungValue(5);
        formations.Launch(allies[0], found!, []);
        battle.Fight.EndTurn();
        Assert.Equal(inside, battle.Fight.Characters.OrderingList[^1]);

        // The triangle is still there, but without an enemy inside it is not a formation.
        inside.Position = new Vector3(9, 0, 9);
        Assert.Null(formations.Find(allies[0], static unit => unit.Position));
    }

    [Fact]
    public void LandingAtMarkedCornerStartsFormation() => GameClient.Play(async game =>
    {
        await StartTestBattle(game, stage: 102, level: 1, 1, 2, 3);
        await game.Until(static () => Manager.currentState is ClickEnemyBattleState);
        var (fight, enemy) = (Manager.Fight, Manager.Fight.Characters.EnemyAliveList[0]);
        // The first companion has to be the one who acts, because the other two are placed as
        // corners below.
        fight.nowActionCharacter = fight.Characters.SabrelAliveList[0];
        (enemy.Position, enemy.model!.Transform.Position) = (Vector3.Zero, Vector3.Zero);
        foreach (var (ally, position) in fight.Characters.SabrelAliveList.Skip(1).Zip<Character, Vector3>([new(-1.5f, 0, -2), new(-1.5f, 0, 2)]))
            ally.Position = ally.model!.Transform.Position = position;
        Manager.ReplaceTarget(enemy);
        await game.Until(static () => CanSelectLanding);
        // The corner rings are the closed lines of the mark. Its other lines are open and are
        // skipped.
        var corners = Scenes.FindObject("FormationMark(Clone)")!.GetAllBelow<LineRenderer>().Where(static line => line.Loops).Select(static ring => ring.Bounds.Center);
        // Two of the corners are taken by companions. Single also fails if the mark offers no free
        // corner or more than one.
        var free = corners.Single(corner => fight.Characters.SabrelAliveList.TrueForAll(ally => Tools.GetDistanceHorizon(ally.Position, corner) > 1));
        // The unit lands a little behind the touched point, so that the finger does not cover it.
        var view = Core.GetSystem<BattleCameraSystem>()!.MainCamera;
        // The view direction is flattened and normalized, so the offset is exactly one radius on
        // the ground, towards the camera.
        Tap(view.WorldToScreen(free with { Y = 0 } - (view.Transform.Forward with { Y = 0 }).Normalized() * fight.nowActionCharacter!.ColliderRadius));
        await game.Until(static () => Manager.currentState is FormationBattleState && Scenes.FindObject("FormationUI/CutIn") is not null);
    });

    [Fact]
    public void GivingUpHidesFormationCutIn() => GameClient.Play(async game =>
    {
        await StartTestBattle(game, stage: 102, level: 20, 1, 2, 3);
        await game.Until(static () => Manager.currentState is ClickEnemyBattleState);
        var (allies, enemy) = (Manager.Fight.Characters.SabrelAliveList, Manager.Fight.Characters.EnemyAliveList[0]);
        foreach (var (unit, position) in allies.Zip<Character, Vector3>([new(-2.5f, 0, 0), new(2.5f, 0, 0), new(0, 0, 4.3f)]))
            unit.model!.Transform.Position = position;
        enemy.Position = new Vector3(0, 0, 1.5f);
        Manager.Fight.nowActionCharacter = allies[0];
        // Enters the state directly, so the test needs no landing to show the cut-in.
        Manager.ChangeState(new FormationBattleState());
        await game.Until(static () => Scenes.FindObject("FormationUI/CutIn") is not null);
        // The player gives up while the cut-in is visible. It must be gone by the time the result
        // page can be left.
        Manager.GiveUp();
        await game.Until(static () => Scenes.FindObject("EndUI/Leave") is not null);
        Assert.Null(Scenes.FindObject("FormationUI/CutIn"));
    });

    [Fact]
    public void UnitInsidePolygonMakesNoFormation()
    {
        var battle = new SmallFight();
        var allies = Enumerable.Range(0, 4).Select(_ => battle.AddCompanion()).ToList();
        foreach (var (unit, position) in allies.Zip(square)) unit.Position = position;
        var whole = Formation.Create(allies, static unit => unit.Position);
        // A perfect square has no irregularity, apart from a small tolerance.
        Assert.Equal(0, whole!.Irregularity, 0.1);
        // Height is ignored and the edge belongs to the shape, so X = 2 is inside and X = 2.1 is
        // not.
        Assert.True(whole.Contains(new Vector3(2, 5, 0)));
        Assert.False(whole.Contains(new Vector3(2.1f, 0, 0)));
        // This point is inside the triangle of the other three, so the four units have no outline
        // with four corners.
        allies[3].Position = new Vector3(0.5f, 0, 0);
        Assert.Null(Formation.Create(allies, static unit => unit.Position));
        // A unit on the side between two others is not a corner either.
        allies[3].Position = new Vector3(0, 0, -2);
        Assert.Null(Formation.Create(allies, static unit => unit.Position));
    }

    [Fact]
    public void HeightDifferenceCountsForSideLengths()
    {
        var battle = new SmallFight();
        var allies = Enumerable.Range(0, 4).Select(_ => battle.AddCompanion()).ToList();
        foreach (var (unit, position) in allies.Zip(square)) unit.Position = position;
        var limits = new RectangleFormationConfig { MinAngle = 80, MaxAngle = 100, MinSide = 3, MaxSide = 4.1f };
        Assert.True(Formation.Create(allies, static unit => unit.Position)!.Fits(limits));
        // The two sides at the raised corner grow from 4 to the root of 16 + 4, about 4.47, which
        // is more than the limit of 4.1.
        allies[0].Position += Vector3.UnitY * 2;
        Assert.False(Formation.Create(allies, static unit => unit.Position)!.Fits(limits));
    }
}
