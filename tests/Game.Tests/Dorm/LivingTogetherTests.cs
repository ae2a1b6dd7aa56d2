/*
 * Runs the dormitory in a game client and checks how residents share it: their distances, seats
 * and poses, and what becomes of them when the furniture changes. A test goes in through Enter,
 * which furnishes the room with Furnish before it lets the residents in; after that Room, Pieces
 * and People can be read. Some tests let the residents choose for themselves and watch them frame
 * by frame. Others hold them with SetForeverIdle, place them with SetTransform and ask for a state
 * with ChangeAIState, whose result tells whether the state was taken up.
 */
using Kelto.DormScene;
using Kelto.DormScene.Items;
using Kelto.MainScene;

namespace Kelto.Tests;

public class LivingTogetherTests
{
    /// <summary>
    /// Furnish uses these numbers as FurnitureID, both for the quantity the player owns and for the
    /// layout.
    /// </summary>
    const int Bed = 21, Table = 22, Bench = 23, Stove = 30, Tub = 39;

    static InteractSystem Room => Core.GetSystem<InteractSystem>()!;

    /// <summary>
    /// The query runs anew whenever it is enumerated, so it follows a changed layout without being
    /// fetched again.
    /// </summary>
    static IEnumerable<BoxCollider> Pieces => Core.GetSystem<PlacementSystem>()!.itemList.Select(static item => item.Get<BoxCollider>()!);

    /// <summary>
    /// Read anew at each use. A resident kept in a variable stays the same object, even after the
    /// list has changed.
    /// </summary>
    static IReadOnlyList<DormCharacter> People => Core.GetSystem<DormCharacterModelSystem>()!.GetCurrentCharacters();

    /// <summary>
    /// Nobody is held here: the residents act for 2400 frames, which is 40 seconds at 60 frames a
    /// second, and the rules are checked after each frame.
    /// </summary>
    [Fact]
    public void FiveLiveInAFullRoomAndNobodyWalksThroughAnything() => GameClient.Play(async game =>
    {
        await Enter(game, (Bed, 11, 7), (Table, 7, 3), (Bench, 6, 5), (Bench, 10, 2), (Stove, 1, 7));
        var done = new HashSet<(DormCharacter, DormAIStateID)>();
        // The first frame is measured against these positions, so they are taken before the loop.
        var before = People.ToDictionary(static one => one, static one => one.Transform.Position);
        for (var frame = 0; frame < 2400; frame++)
        {
            // Just one frame passes between two checks, because the step length below is compared
            // with a single Clock.Delta.
            await game.Frames(1);
            foreach (var one in People)
            {
                var (place, state) = (one.Transform.Position, one.CurrentAIStateID);
                done.Add((one, state));
                // The comparison with herself is let through first, as that distance is 0. Each
                // pair is met twice, once from either side.
                foreach (var other in People) Assert.True(one == other || Vector3.Distance(place, other.Transform.Position) > 0.45f,
                    $"{one.Name} and {other.Name} stand in each other, {state} and {other.CurrentAIStateID}.");
                // While the walk plays, a step may be no longer than speed times frame time, so a
                // jump to another place fails. The 0.0001 leaves room for rounding.
                if (one.IsPlayingAnimation("Walk"))
                    Assert.InRange(Vector3.Distance(place, before[one]), 0, one.AIData.MOVE_SPEED * Clock.Delta + 1e-4f);
                // Her position lies on the floor, so the point is raised to 0.3 to be within the
                // height of the boxes. Only walkers are checked, since whoever uses a piece may
                // well be inside its box.
                if (state == DormAIStateID.Move) Assert.DoesNotContain(Pieces, piece => piece.Bounds.Contains(place with { Y = 0.3f }));
                before[one] = place;
            }
        }
        // Standing about for the whole time would satisfy all the checks above, so each resident
        // must have had some state other than Idle.
        Assert.All(People, one => Assert.Contains(done, what => what.Item1 == one && what.Item2 != DormAIStateID.Idle));
        Assert.All([DormAIStateID.Move, DormAIStateID.Interact], state => Assert.Contains(done, what => what.Item2 == state));
    });

    [Fact]
    public void WhoeverComesForATalkHasAPlaceOfHerOwn() => GameClient.Play(async game =>
    {
        await Enter(game);
        var (host, guests) = (People[0], People.Skip(1).Take(2).ToList());
        // All five are set up, but only the host and two guests stay visible. The long times keep
        // a visit from running out while the test waits, and the inner loop lets each greet the
        // four others.
        foreach (var one in People)
        {
            one.SetForeverIdle(true);
            one.Object.ActiveSelf = one == host || guests.Contains(one);
            (one.AIData.COMPANY_PROBABILITY, one.AIData.LOOKAT_TIME_MIN, one.AIData.LOOKAT_TIME_MAX, one.AIData.MOVE_TIME) = (100, 30, 30, 30);
            foreach (var other in People.Where(other => other != one)) one.Greet(other);
        }
        host.SetTransform(Vector3.Zero, -Vector3.UnitZ);
        foreach (var (i, guest) in guests.Index())
        {
            // The guests start at x = -2 and x = 2, about 2.06 from the host. The limit of 1.7
            // below can therefore only be met by walking to her.
            guest.SetTransform(new Vector3(i * 4 - 2, 0, 0.5f), -Vector3.UnitZ);
            guest.PlayAnimation("Idle");
        }
        await game.Until(() => People.All(static one => !one.IsRunning || one.IsPlayingAnimation("Idle")));
        // The condition itself asks for the visit. If the guest took another host, the next round
        // asks again; if she refuses, the wait ends and the assertion below reports it.
        foreach (var guest in guests)
            await game.Until(() => guest.Host == host || !guest.ChangeAIState(DormAIStateID.LookAt));
        Assert.All(guests, guest => Assert.Equal(host, guest.Host));
        await game.Until(() => guests.TrueForAll(guest => Vector3.Distance(guest.Transform.Position, host.Transform.Position) < 1.7f && guest.IsPlayingAnimation("Idle")));
        Assert.True(Vector3.Distance(guests[0].Transform.Position, guests[1].Transform.Position) > 0.9f);
        // No frame passes between this and the check of HasGuests, so leaving a visit has to free
        // the host at once.
        foreach (var guest in guests) guest.ChangeAIState(DormAIStateID.Idle);
        Assert.False(host.HasGuests);
    });

    [Fact]
    public void WhenTheRoomOpensEachPieceIsInUseByOneAtSomethingOfHerOwnAndNobodyHidesTheBed() => GameClient.Play(async game =>
    {
        await Enter(game, (Bed, 11, 7), (Bench, 6, 5), (Bench, 1, 7));
        // Who gets which piece may differ from one visit to the next, so the welcome is repeated
        // twelve times on the same furniture.
        for (var visit = 0; visit < 12; visit++)
        {
            await Rooms.WelcomeResidents();
            // Whoever has no seat yields null as furniture, and OfType drops it. With five
            // residents and three pieces, three must remain.
            var used = People.Select(static one => Room.FindSeatOf(one).Furniture).OfType<InteractableFurniture>().ToList();
            Assert.Equal(3, used.Count);
            Assert.Distinct(used);
            Assert.Distinct(People.Where(static one => Room.FindSeatOf(one).Furniture is not null).Select(static one => one.Movement));
            Assert.All(People, static one => Assert.True(one.IsRunning));
            // A cell is 0.5 wide and column 0 begins at x = -4, so the bed in column 11 begins at
            // 11 × 0.5 - 4 = 1.5. Whoever has no seat must stay left of about there.
            Assert.All(People.Where(static one => Room.FindSeatOf(one).Furniture is null), static one => Assert.True(one.Transform.Position.X < 1.6f, "She stands before the bed."));
        }
    });

    [Fact]
    public void NobodyStandsInTheFurnitureOfAFullRoom() => GameClient.Play(async game =>
    {
        // Tables are asked for at the even columns 0 to 14 and the even rows 0 to 8. Since i
        // starts at 1, column 0, row 0 is left out, and just one resident finds room.
        await Enter(game, [.. Enumerable.Range(1, 39).Select(static i => (Table, i % 8 * 2, i / 8 * 2))]);
        Assert.Single(People, static one => one.IsRunning);
        Assert.Null(game.Text("dialogUI/Box/contentText"));
        // Going to another screen and back must not bring in those who found no room.
        Rooms.OpenUI(Rooms.dormUI, null);
        Rooms.dormUI.Back();
        await game.Until(static () => Rooms.nowShowUI == Rooms.baseUI);
        Assert.Single(People, static one => one.IsRunning);
    });

    [Fact]
    public void WhoeverLiesInBedIsSeenFromHeadToFoot() => GameClient.Play(async game =>
    {
        await Enter(game, (Bed, 11, 7));
        foreach (var (i, one) in People.Index())
        {
            one.SetForeverIdle(true);
            // The five stand in a row from x = -3.7 to x = -1.3, away from the bed, which begins
            // at x = 1.5.
            one.SetTransform(new Vector3(i * 0.6f - 3.7f, 0, -1.7f), -Vector3.UnitZ);
        }
        var (sleeper, other) = (People[4], People[0]);
        Assert.True(sleeper.ChangeAIState(DormAIStateID.Interact));
        Assert.All([1.6f, 2.5f, 3.4f], x => Assert.True(Room.IsInLine(other, new Vector3(x, 0, 0)), $"Somebody would stand before her at {x}."));
        // A place farther left must be allowed, or a check that forbids the whole room would pass
        // as well.
        Assert.False(Room.IsInLine(other, new Vector3(0.3f, 0, 0)));
    });

    [Fact]
    public void WhoeverSleepsLiesUnderTheQuiltInHerRobeUntilSheIsUp() => GameClient.Play(async game =>
    {
        await Enter(game, (Bed, 11, 7));
        var sleeper = People[0];
        foreach (var one in People) one.SetForeverIdle(true);
        var place = Room.interactableList[0].InteractPointList[0];
        // The quilt hangs below the parent of the lying place, not below the place itself, and is
        // told from others by the movement it belongs to.
        var quilt = place.Transform.Parent!.Object.GetAllBelow<Quilt>().Find(static quilt => quilt.movement == "Lie")!.Get<MeshRenderer>()!;
        var body = (SkinnedMeshRenderer)sleeper.Model.BodyRenderer!;
        var clothes = body.Mesh;
        // She is entered as user by hand, without the Interact state, so the test alone decides
        // when she lies down and gets up.
        place.User = sleeper;
        await GoToBed();
        sleeper.PlayAnimation("Idle");
        await IsUp();

        // Hidden in her sleep, she has got up when she is seen again.
        await GoToBed();
        // Both the hiding and the new pose come without a frame between them, so getting up has to
        // work for a body that is switched off.
        sleeper.Object.ActiveSelf = false;
        sleeper.PlayAnimation("Idle");
        sleeper.Object.ActiveSelf = true;
        await IsUp();

        async Task GoToBed()
        {
            sleeper.PlayAnimation("Lie");
            await game.Until(() => quilt.Enabled && body.Mesh != clothes);
        }

        async Task IsUp()
        {
            // Only the quilt is waited for. Her clothes must be back by the same moment, as the
            // very mesh she wore before.
            await game.Until(() => !quilt.Enabled);
            Assert.Same(clothes, body.Mesh);
        }
    });

    [Fact]
    public void WhoeverBathesDoesNotGetDressedToGreetThePlayer() => GameClient.Play(async game =>
    {
        await Enter(game, (Tub, 7, 5));
        // The welcome in Enter has already seated somebody in the tub; if not, First throws here.
        var bather = People.First(static one => one.Movement == "Bathe");
        ((AIInteractState)bather.CurrentAIState).Welcome();
        // Five seconds are watched, because the greeting might also begin late.
        for (var frame = 0; frame < 300; frame++)
        {
            await game.Frames(1);
            Assert.NotEqual("StandShow03", bather.Movement);
        }
    });

    [Fact]
    public void CompanionLeavesPlaceBesideCookingCompanion() => GameClient.Play(async game =>
    {
        await Enter(game, (Stove, 7, 7));
        var (cook, other) = (People[0], People[1]);
        foreach (var one in People.Skip(1)) one.Object.ActiveSelf = one == other;
        (cook.AIData.INTERACT_TO_MOVE_PROBABILITY, other.AIData.MOVE_TIME) = (0, 60);
        Assert.True(cook.ChangeAIState(DormAIStateID.Interact));
        // Her position is read only once she is at work and has come to rest, as the start of the
        // other is reckoned from it.
        await game.Until(() => cook.CurrentAIState is AIInteractState { IsOn: true } && !cook.IsSettling);
        // This is about 0.54 from the cook, so close that the other begins her walk in a cramped
        // place.
        var start = cook.Transform.Position + new Vector3(0.45f, 0, 0.3f);
        other.SetTransform(start, -Vector3.UnitZ);
        Assert.True(other.ChangeAIState(DormAIStateID.Move));
        await game.Frames(120);
        Assert.True(Vector3.Distance(start, other.Transform.Position) > PathFindingSystem.Apart, "After 2 seconds she is still beside the cook.");
    });

    [Fact]
    public void RecoveredCompanionStandsUprightAgain() => GameClient.Play(async game =>
    {
        await Enter(game);
        var companion = People[0];
        // Without company, nobody greets her and thereby ends her pose.
        foreach (var one in People.Skip(1)) one.Object.ActiveSelf = false;
        var unit = User.SabrelNetwork.SabrelDict[companion.CharacterFlowID];
        companion.ChangeAIState(DormAIStateID.Idle);
        // Only the unit's data is changed. The companion has to notice it by herself, both now and
        // when it is reset.
        unit.DeadState = DeadState.Dying;
        await game.Until(() => companion.IsPlayingAnimation("DeadStand"));
        unit.DeadState = DeadState.None;
        await game.Frames(60);
        Assert.False(companion.IsPlayingAnimation("DeadStand"));
    });

    [Fact]
    public void WhateverHappensToTheFurnitureNobodyIsLost() => GameClient.Play(async game =>
    {
        await Enter(game, (Bench, 7, 5), (Bed, 11, 7));
        var (first, second) = (People[0], People[1]);
        foreach (var (i, one) in People.Index())
        {
            one.SetForeverIdle(true);
            one.SetTransform(new Vector3(i * 1.5f - 3, 0, -1.7f), Vector3.UnitZ);
        }

        // Two on one bench have a seat each, and something to say to each other.
        foreach (var one in (DormCharacter[])[first, second])
        {
            one.AIData.INTERACT_TO_MOVE_PROBABILITY = 0;
            // Only pieces with at least two places are left to choose from, so both go to the
            // bench, and the third finds nothing free.
            Room.interactableList.RemoveAll(static piece => piece.InteractPointList.Count < 2);
            Assert.True(one.ChangeAIState(DormAIStateID.Interact));
        }
        Assert.False(People[2].ChangeAIState(DormAIStateID.Interact));
        await game.Until(() => first.IsPlayingAnimation("SitTalk") && second.IsPlayingAnimation("SitTalk"));

        // It is taken away below them, and a table is put down on somebody else.
        var column = (int)((People[2].Transform.Position.X + 4) * 2);
        // This turns a position into a cell: from her place at x = 0, z = -1.7 come column 8 and
        // row 1, as the cast cuts off 1.6. Math.Min below keeps the table inside the room.
        var row = (int)((People[2].Transform.Position.Z + 2.5f) * 2);
        await Furnish((Table, Math.Min(column, 13), Math.Min(row, 8)));
        await game.Frames(60);
        // The new layout has neither bench nor bed, so nobody may still be using one, and each
        // must stand on free ground.
        Assert.All(People, static one => Assert.True(one.IsRunning && one.CurrentAIStateID != DormAIStateID.Interact && Core.GetSystem<PathFindingSystem>()!.IsFree(one.Transform.Position)));

        // Walled in she stays where she is, until somebody makes room.
        await Furnish([.. Enumerable.Range(0, 5).Select(static i => (Table, i * 3, 3))]);
        // This is the corner cell at column 0, row 9. The row of tables shuts off part of the room
        // but leaves her space to walk.
        first.SetTransform(new Vector3(-3.75f, 0, 2.25f), Vector3.UnitX);
        Assert.False(Room.IsWalledIn(first));
        await Furnish((Table, 1, 8), (Table, 0, 6));
        // She is put into the corner again, since a change of furniture may have moved her.
        first.SetTransform(new Vector3(-3.75f, 0, 2.25f), Vector3.UnitX);
        Assert.True(Room.IsWalledIn(first));
        Assert.False(first.ChangeAIState(DormAIStateID.Move));
        Assert.False(first.ChangeAIState(DormAIStateID.Interact));

        // Furnishing hides them, and another room has others.
        DormManager.StepBack(isFurnishing: true);
        Assert.DoesNotContain(People, static one => one.IsRunning);
        // Without arguments the layout is empty, so afterwards there is room for all five.
        await Furnish();
        DormManager.StepBack(isFurnishing: false);
        Assert.All(People, static one => Assert.True(one.IsRunning));
        // No resident belongs to 77. That entry must be passed over without disturbing the one who
        // stays.
        Rooms.CurrentDorm.characterList = [second.CharacterFlowID, 77];
        await Rooms.WelcomeResidents();
        Assert.Equal([second], People);
        Assert.False(first.IsRunning);
    });

    /// <summary>Into a room with five who live there and these pieces, by their first cells.</summary>
    static async Task Enter(GameClient game, params (int Kind, int Column, int Row)[] pieces)
    {
        await MainScreen.Enter(game);
        await game.Tap("Buttons/Dormitory");
        await game.Until(static () => DormManager.GetInstance() is { IsInitDone: true });
        await Furnish(pieces);
        // The residents come in after the furniture, because their places are chosen among the
        // pieces that stand there.
        Rooms.CurrentDorm.characterList = [.. User.SabrelNetwork.SabrelDict.Keys.Take(5)];
        await Rooms.WelcomeResidents();
        await game.Frames(2);
    }

    internal static Task Furnish(params (int Kind, int Column, int Row)[] pieces)
    {
        // The owned quantity is set before the layout that needs it. Two benches in the list give
        // one entry with quantity 2; an empty list changes no quantity.
        foreach (var kind in pieces.CountBy(static piece => piece.Kind))
            User.DormNetwork.UpdateFurniture(new Furniture { FurnitureID = kind.Key, Quantity = kind.Value });
        return Rooms.FurnishLike(new DormData
        {
            itemList = [.. pieces.Select(static piece => new FurnitureData { FurnitureID = piece.Kind, grid = 1, sGridPosition = new Cell(piece.Column, piece.Row), sFace = ItemFace.back })],
        });
    }
}
