/*
 * Plays the dormitory in a game client and tests how residents move, sit, sleep and visit each
 * other without getting in the way. Enter opens the room, has SetFurniture apply a layout and then
 * shows the residents, in that order. Afterwards the tests read the live systems through Room,
 * Pieces and People. Tests of free behavior only watch, while the others fix the residents with
 * SetForeverIdle, set their positions and request states with ChangeAIState, which returns false
 * if a state is not possible. Time passes only in awaited calls, so checks without an await
 * between them see the same frame.
 */
using Kelto.DormScene;
using Kelto.DormScene.Items;
using Kelto.MainScene;

namespace Kelto.Tests;

public class ResidentTests
{
    /// <summary>
    /// These are furniture IDs. SetFurniture uses them for the owned quantity as well as for the
    /// layout.
    /// </summary>
    const int Bed = 21, Table = 22, Bench = 23, Stove = 30, Tub = 39;

    /// <summary>
    /// The system is looked up on every access, so it must not be read before Enter has opened the
    /// dormitory.
    /// </summary>
    static InteractSystem Room => Core.GetSystem<InteractSystem>()!;

    /// <summary>
    /// This is a deferred query: each enumeration reads the current item list, including furniture
    /// that was placed later.
    /// </summary>
    static IEnumerable<BoxCollider> Pieces => Core.GetSystem<PlacementSystem>()!.itemList.Select(static item => item.Get<BoxCollider>()!);

    /// <summary>
    /// The order matters, since tests pick their characters by index. They keep them in variables
    /// where the list may change.
    /// </summary>
    static IReadOnlyList<DormCharacter> People => Core.GetSystem<DormCharacterModelSystem>()!.GetCurrentCharacters();

    [Fact]
    public void CharactersDoNotWalkThroughFurnitureOrEachOther() => GameClient.Play(async game =>
    {
        await Enter(game, (Bed, 11, 7), (Table, 7, 3), (Bench, 6, 5), (Bench, 10, 2), (Stove, 1, 7));
        var activities = new HashSet<(DormCharacter, DormAIStateID)>();
        // The step length needs a previous position for the first frame too, so the dictionary is
        // filled before the loop.
        var oldPositions = People.ToDictionary(static resident => resident, static resident => resident.Transform.Position);
        // The characters select their activities at random. Continue until each character has done something, and at least one has walked and used furniture.
        for (var frame = 0; frame < 2400 || frame < 24000 && !HasSeenAll(); frame++)
        {
            await game.Frames(1);
            foreach (var resident in People)
            {
                var (position, state) = (resident.Transform.Position, resident.CurrentAIStateID);
                activities.Add((resident, state));
                // All characters have moved by the time a frame ends, so the positions compared
                // here belong to the same moment.
                foreach (var other in People) Assert.True(resident == other || Vector3.Distance(position, other.Transform.Position) > 0.45f,
                    $"{resident.Name} and {other.Name} overlap in the states {state} and {other.CurrentAIStateID}.");
                // The limit is the distance that the speed allows in one frame, plus a small
                // tolerance for rounding. It applies only during the walk animation, as sitting
                // down or getting up may shift a character differently.
                if (resident.IsPlayingAnimation("Walk"))
                    Assert.InRange(Vector3.Distance(position, oldPositions[resident]), 0, resident.AIData.MOVE_SPEED * Clock.Delta + 1e-4f);
                // The position is on the floor, so Y is set to 0.3 to test a point within the
                // height of the furniture. A character in the Interact state is skipped because it
                // may be inside the collider.
                if (state == DormAIStateID.Move) Assert.DoesNotContain(Pieces, collider => collider.Bounds.Contains(position with { Y = 0.3f }));
                oldPositions[resident] = position;
            }
        }
        // The loop can also end at its upper limit, so the result is checked again. The message
        // lists the pairs that were seen.
        Assert.True(HasSeenAll(), string.Join('\n', activities));

        // Each character needs one state other than Idle, but Move and Interact only have to occur
        // once among all of them.
        bool HasSeenAll() => People.All(resident => activities.Any(activity => activity.Item1 == resident && activity.Item2 != DormAIStateID.Idle))
            && activities.Any(static activity => activity.Item2 == DormAIStateID.Move) && activities.Any(static activity => activity.Item2 == DormAIStateID.Interact);
    });

    [Fact]
    public void TwoGuestsOfOneCharacterStandApart() => GameClient.Play(async game =>
    {
        await Enter(game);
        var (host, guests) = (People[0], People.Skip(1).Take(2).ToList());
        foreach (var resident in People)
        {
            // Characters that are fixed in this way do not start activities of their own, so only
            // the requests below start a visit.
            resident.SetForeverIdle(true);
            resident.Object.ActiveSelf = resident == host || guests.Contains(resident);
            (resident.AIData.COMPANY_PROBABILITY, resident.AIData.LOOKAT_TIME_MIN, resident.AIData.LOOKAT_TIME_MAX, resident.AIData.MOVE_TIME) = (100, 30, 30, 30);
            // Both directions of a pair are covered, which makes 5 × 4 = 20 calls.
            foreach (var other in People.Where(other => other != resident)) resident.Greet(other);
        }
        host.SetTransform(Vector3.Zero, -Vector3.UnitZ);
        foreach (var (i, guest) in guests.Index())
        {
            // The guests get x = -2 and x = 2 and stand about 2.06 from the host, outside the 1.7
            // that is required later. They have to walk there.
            guest.SetTransform(new Vector3(i * 4 - 2, 0, 0.5f), -Vector3.UnitZ);
            guest.PlayAnimation("Idle");
        }
        // Hidden characters are not running and must be excluded, or the wait could depend on
        // animations that do not play.
        await game.Until(() => People.All(static resident => !resident.IsRunning || resident.IsPlayingAnimation("Idle")));
        // The request is part of the condition and is repeated while the guest has a different
        // host. A refused request also ends the wait, and the next assertion then fails.
        foreach (var guest in guests)
            await game.Until(() => guest.Host == host || !guest.ChangeAIState(DormAIStateID.LookAt));
        Assert.All(guests, guest => Assert.Equal(host, guest.Host));
        await game.Until(() => guests.TrueForAll(guest => Vector3.Distance(guest.Transform.Position, host.Transform.Position) < 1.7f && guest.IsPlayingAnimation("Idle")));
        // Being close to the host is not enough: the guests also need different places around it.
        Assert.True(Vector3.Distance(guests[0].Transform.Position, guests[1].Transform.Position) > 0.9f);
        // The host must be free immediately after both guests have left, without another frame.
        foreach (var guest in guests) guest.ChangeAIState(DormAIStateID.Idle);
        Assert.False(host.HasGuests);
    });

    [Fact]
    public void CharactersUseDifferentFurnitureWhenRoomOpens() => GameClient.Play(async game =>
    {
        await Enter(game, (Bed, 11, 7), (Bench, 6, 5), (Bench, 1, 7));
        // The assignment can differ each time, so twelve openings are tested with unchanged
        // furniture.
        for (var visit = 0; visit < 12; visit++)
        {
            await Rooms.ShowResidents();
            // FindSeat returns no furniture for a character that stands. OfType removes these null
            // values, so the count is that of the pieces in use.
            var usedFurniture = People.Select(static resident => Room.FindSeat(resident).Furniture).OfType<InteractableFurniture>().ToList();
            Assert.Equal(3, usedFurniture.Count);
            Assert.Distinct(usedFurniture);
            // This includes the users of the two benches: even on the same kind of furniture, they
            // must do different things.
            Assert.Distinct(People.Where(static resident => Room.FindSeat(resident).Furniture is not null).Select(static resident => resident.Movement));
            Assert.All(People, static resident => Assert.True(resident.IsRunning));
            // Column 11 starts at x = 11 × 0.5 - 4 = 1.5, so a standing character with X below 1.6
            // is beside the bed and not in front of it.
            Assert.All(People.Where(static resident => Room.FindSeat(resident).Furniture is null),
                static resident => Assert.True(resident.Transform.Position.X < 1.6f, "A character stands in front of the bed."));
        }
    });

    [Fact]
    public void FullRoomShowsOnlyCharactersWithSpace() => GameClient.Play(async game =>
    {
        // With i from 1 to 39, the cells run over even columns up to 14 and even rows up to 8.
        // Only column 0, row 0 is missing, and there is space for one character.
        await Enter(game, [.. Enumerable.Range(1, 39).Select(static i => (Table, i % 8 * 2, i / 8 * 2))]);
        Assert.Single(People, static resident => resident.IsRunning);
        Assert.Null(game.Text("dialogUI/Box/contentText"));
        // Closing another screen shows the room again. Characters without space must stay hidden
        // then, too.
        Rooms.OpenUI(Rooms.dormUI, null);
        Rooms.dormUI.Back();
        await game.Until(static () => Rooms.nowShowUI == Rooms.baseUI);
        Assert.Single(People, static resident => resident.IsRunning);
    });

    [Fact]
    public void NobodyStandsInFrontOfSleepingCharacter() => GameClient.Play(async game =>
    {
        await Enter(game, (Bed, 11, 7));
        foreach (var (i, resident) in People.Index())
        {
            resident.SetForeverIdle(true);
            // The characters stand between x = -3.7 and x = -1.3, so none of them is in front of
            // the bed at the start.
            resident.SetTransform(new Vector3(i * 0.6f - 3.7f, 0, -1.7f), -Vector3.UnitZ);
        }
        var (sleeper, other) = (People[4], People[0]);
        Assert.True(sleeper.ChangeAIState(DormAIStateID.Interact));
        // WouldHide judges the given position and not the current one, so the other character does
        // not have to be moved. The three values spread over the width in front of the bed.
        Assert.All([1.6f, 2.5f, 3.4f], x => Assert.True(Room.WouldHide(other, new Vector3(x, 0, 0)), $"A character could stand in front of the bed at x = {x}."));
        // The opposite case makes sure that the method does not simply reject every position.
        Assert.False(Room.WouldHide(other, new Vector3(0.3f, 0, 0)));
    });

    [Fact]
    public void SleepingCharacterWearsRobeUnderQuilt() => GameClient.Play(async game =>
    {
        await Enter(game, (Bed, 11, 7));
        var sleeper = People[0];
        foreach (var resident in People) resident.SetForeverIdle(true);
        // The bed is the only furniture in this room, so the first point of the first piece is the
        // place to sleep.
        var bed = Room.interactableList[0].InteractPointList[0];
        var quilt = bed.Transform.Parent!.Object.GetAllBelow<Quilt>().Find(static quilt => quilt.movement == "Lie")!.Get<MeshRenderer>()!;
        var body = (SkinnedMeshRenderer)sleeper.Model.BodyRenderer!;
        var clothes = body.Mesh;
        // The place is assigned directly, without the Interact state. The animations can then be
        // started by hand.
        bed.User = sleeper;
        await GoToBed();
        sleeper.PlayAnimation("Idle");
        await IsUp();

        // A character that was hidden while asleep is awake when it is shown again.
        await GoToBed();
        // The animation changes while the object is inactive. The robe and quilt must not depend
        // on an update that a hidden character does not get.
        sleeper.Object.ActiveSelf = false;
        sleeper.PlayAnimation("Idle");
        sleeper.Object.ActiveSelf = true;
        await IsUp();

        async Task GoToBed()
        {
            sleeper.PlayAnimation("Lie");
            // The quilt and the robe are both awaited, so that the later comparison with the
            // clothes has a real change to undo.
            await game.Until(() => quilt.Enabled && body.Mesh != clothes);
        }

        async Task IsUp()
        {
            await game.Until(() => !quilt.Enabled);
            // The mesh is compared by reference and without further waiting, so it has to be
            // restored no later than the quilt disappears.
            Assert.Same(clothes, body.Mesh);
        }
    });

    [Fact]
    public void BathingCharacterDoesNotPlayStandingGreeting() => GameClient.Play(async game =>
    {
        await Enter(game, (Tub, 7, 5));
        // This relies on Enter, which has already given the tub to one of the characters. First
        // throws if nobody uses it.
        var bather = People.First(static resident => resident.Movement == "Bathe");
        ((AIInteractState)bather.CurrentAIState).GreetPlayer();
        // The greeting could start with a delay, so the movement is checked on 300 consecutive
        // frames.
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
        foreach (var resident in People.Skip(1)) resident.Object.ActiveSelf = resident == other;
        (cook.AIData.INTERACT_TO_MOVE_PROBABILITY, other.AIData.MOVE_TIME) = (0, 60);
        Assert.True(cook.ChangeAIState(DormAIStateID.Interact));
        // The cook's position is final only when it uses the stove and no longer moves. The
        // starting point below is derived from it.
        await game.Until(() => cook.CurrentAIState is AIInteractState { IsUsing: true } && !cook.IsMoving);
        // The offset gives a distance of about 0.54 from the cook. The character must find a way
        // out although it starts in a tight spot.
        var start = cook.Transform.Position + new Vector3(0.45f, 0, 0.3f);
        other.SetTransform(start, -Vector3.UnitZ);
        Assert.True(other.ChangeAIState(DormAIStateID.Move));
        await game.Frames(120);
        Assert.True(Vector3.Distance(start, other.Transform.Position) > PathFindingSystem.MinDistance, "After 2 seconds, the character is still next to the cook.");
    });

    [Fact]
    public void RecoveredCompanionStandsUprightAgain() => GameClient.Play(async game =>
    {
        await Enter(game);
        var companion = People[0];
        // Without company, no greeting can end the pose.
        foreach (var resident in People.Skip(1)) resident.Object.ActiveSelf = false;
        var unit = User.SabrelNetwork.SabrelDict[companion.CharacterFlowID];
        companion.ChangeAIState(DormAIStateID.Idle);
        // The test changes only the data of the unit. The character must pick up the new state
        // during its own updates.
        unit.DeadState = DeadState.Dying;
        await game.Until(() => companion.IsPlayingAnimation("DeadStand"));
        unit.DeadState = DeadState.None;
        // One second is enough time for the pose to end after the unit has recovered.
        await game.Frames(60);
        Assert.False(companion.IsPlayingAnimation("DeadStand"));
    });

    [Fact]
    public void CharactersFindNewPositionsWhenFurnitureChanges() => GameClient.Play(async game =>
    {
        await Enter(game, (Bench, 7, 5), (Bed, 11, 7));
        var (first, second) = (People[0], People[1]);
        foreach (var (i, resident) in People.Index())
        {
            resident.SetForeverIdle(true);
            resident.SetTransform(new Vector3(i * 1.5f - 3, 0, -1.7f), Vector3.UnitZ);
        }

        // Two characters on one bench use different seats and talk to each other.
        foreach (var resident in (DormCharacter[])[first, second])
        {
            resident.AIData.INTERACT_TO_MOVE_PROBABILITY = 0;
            // Furniture with fewer than two places is removed from the choice, so both requests
            // lead to the bench. Its two places are then taken, and the third request fails.
            Room.interactableList.RemoveAll(static furniture => furniture.InteractPointList.Count < 2);
            Assert.True(resident.ChangeAIState(DormAIStateID.Interact));
        }
        Assert.False(People[2].ChangeAIState(DormAIStateID.Interact));
        await game.Until(() => first.IsPlayingAnimation("SitTalk") && second.IsPlayingAnimation("SitTalk"));

        // Remove the bench while both sit on it, and put a table on another character.
        var column = (int)((People[2].Transform.Position.X + 4) * 2);
        // The room starts at x = -4, z = -2.5 and has two cells per unit. A character at (0, -1.7)
        // is in column 8, row 1, because 1.6 is truncated. The limits 13 and 8 keep the table
        // inside the room.
        var row = (int)((People[2].Transform.Position.Z + 2.5f) * 2);
        await SetFurniture((Table, Math.Min(column, 13), Math.Min(row, 8)));
        await game.Frames(60);
        // The layout now contains only the table. Nobody may remain in the state of using the
        // missing bench, and all must be on free cells.
        Assert.All(People, static resident => Assert.True(resident.IsRunning && resident.CurrentAIStateID != DormAIStateID.Interact
            && Core.GetSystem<PathFindingSystem>()!.IsFree(resident.Transform.Position)));

        // A character that is surrounded by furniture stays where it is until there is a way out.
        await SetFurniture([.. Enumerable.Range(0, 5).Select(static i => (Table, i * 3, 3))]);
        // The position belongs to column 0, row 9, in a corner behind the row of tables. There is
        // still space to walk, so the character is not trapped.
        first.SetTransform(new Vector3(-3.75f, 0, 2.25f), Vector3.UnitX);
        Assert.False(Room.IsTrapped(first));
        await SetFurniture((Table, 1, 8), (Table, 0, 6));
        // Changing the furniture can relocate characters, so this one is returned to the corner
        // before the check.
        first.SetTransform(new Vector3(-3.75f, 0, 2.25f), Vector3.UnitX);
        Assert.True(Room.IsTrapped(first));
        Assert.False(first.ChangeAIState(DormAIStateID.Move));
        Assert.False(first.ChangeAIState(DormAIStateID.Interact));

        // The furniture editor hides the characters. A changed list of residents replaces them.
        DormManager.SwitchEditorView(isFurnishing: true);
        Assert.DoesNotContain(People, static resident => resident.IsRunning);
        // An empty call removes all furniture, so there is enough space to show everyone after the
        // editor closes.
        await SetFurniture();
        DormManager.SwitchEditorView(isFurnishing: false);
        Assert.All(People, static resident => Assert.True(resident.IsRunning));
        // 77 belongs to no resident and must be ignored, while the character with the valid ID
        // stays.
        Rooms.CurrentDorm.characterList = [second.CharacterFlowID, 77];
        await Rooms.ShowResidents();
        Assert.Equal([second], People);
        Assert.False(first.IsRunning);
    });

    /// <summary>Opens the dormitory with five residents and this furniture. Column and row are those of the first cell.</summary>
    static async Task Enter(GameClient game, params (int Kind, int Column, int Row)[] pieces)
    {
        await MainScreen.Enter(game);
        await game.Tap("Buttons/Dormitory");
        await game.Until(static () => DormManager.GetInstance() is { IsInitDone: true });
        await SetFurniture(pieces);
        // The list is set before ShowResidents reads it, and the furniture is already in place, as
        // free positions depend on it.
        Rooms.CurrentDorm.characterList = [.. User.SabrelNetwork.SabrelDict.Keys.Take(5)];
        await Rooms.ShowResidents();
        await game.Frames(2);
    }

    internal static Task SetFurniture(params (int Kind, int Column, int Row)[] pieces)
    {
        // Quantities are grouped by ID: two benches become one record with Quantity 2. They are
        // set before the layout, which uses these pieces.
        foreach (var group in pieces.CountBy(static piece => piece.Kind))
            User.DormNetwork.UpdateFurniture(new Furniture { FurnitureID = group.Key, Quantity = group.Value });
        return Rooms.ApplyLayout(new DormData
        {
            itemList = [.. pieces.Select(static piece => new FurnitureData { FurnitureID = piece.Kind, grid = 1, sGridPosition = new Cell(piece.Column, piece.Row), sFace = ItemFace.back })],
        });
    }
}
