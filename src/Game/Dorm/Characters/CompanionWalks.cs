/*
 * Saves pictures of the dormitory for three named ways: two film the room at a fixed interval, and
 * one poses characters at the interact points of the furniture. Each way first enters the room by
 * day. MoveIn is separate from them and makes the five companions the residents, while ShowUses
 * works with whichever characters it finds in the room.
 */
using System.Numerics;
using Engine;
using Kelto;
using Kelto.DormScene;

namespace Launcher;

sealed class CompanionWalks : RoomWalks
{
    /// <summary>One of each temperament.</summary>
    static readonly int[] companions = [1, 2, 3, 5, 6];

    protected override Dictionary<string, Func<Visitor, Task>> Ways => new()
    {
        ["dorm-life"] = static visitor => Film(visitor, seconds: 300, every: 5),
        ["dorm-steps"] = static visitor => Film(visitor, seconds: 40, every: 0.5f),
        ["dorm-use"] = ShowUses,
    };

    /// <summary>Lets five live in the room on show.</summary>
    public static async Task MoveIn()
    {
        var units = UserNetwork.GetInstance()!.SabrelNetwork;
        // A unit is added only if none has this preset, so an owned one keeps its own ID; a new
        // one for preset 5 gets 1005.
        foreach (var row in companions)
            if (units.SabrelDict.Values.All(unit => unit.PresetID != row)) units.AddSabrelToDict(new Sabrel { ID = 1000 + row, PresetID = row });
        DormManager.GetInstance()!.CurrentDorm.characterList = [.. companions.Select(row => units.SabrelDict.Values.First(unit => unit.PresetID == row).ID)];
        await DormManager.GetInstance()!.WelcomeResidents();
    }

    /// <summary>All that can be done on the furniture, each from near.</summary>
    static async Task ShowUses(Visitor visitor)
    {
        await DormWalks.Enter(visitor, isNight: false);
        const string folder = "artifacts/screens/dorm-use";
        Directory.CreateDirectory(folder);
        var characters = Kelto.Core.GetSystem<DormCharacterModelSystem>()!.GetCurrentCharacters();
        var camera = Kelto.Core.GetSystem<DormCamera>()!;
        camera.PlayerCtrlOn = false;
        var points = Kelto.Core.GetSystem<InteractSystem>()!.interactableList.SelectMany(static piece => piece.InteractPointList).ToList();
        var number = 0;
        // Idle mode keeps the characters from starting activities of their own, and the far
        // position keeps them out of the pictures until their turn.
        foreach (var character in characters)
        {
            character.SetForeverIdle(true);
            character.SetTransform(new Vector3(0, 0, -9), -Vector3.UnitZ);
        }
        foreach (var point in points)
        {
            foreach (var movement in point.personalAnim)
            {
                // Characters take turns: with five, uses 0 to 4 go through them all and use 5
                // returns to the first. File names use the increased number, so they start at 01.
                var character = characters[number++ % characters.Count];
                character.SetTransform(point.Transform.Position, point.Transform.Forward);
                character.PlayAnimation(movement, playForce: true);
                await MainThread.Delay(2.4);
                // The camera offset follows the world axes, whichever way the point faces: a point
                // at (1, 0, 2) puts it at (1, 1.1, -0.9).
                var eye = Camera.Main!;
                (eye.Transform.Position, eye.Transform.Rotation, eye.FieldOfView) = (point.Transform.Position + new Vector3(0, 1.1f, -2.9f), Angles.ToRotation(new Vector3(9, 0, 0)), 27);
                visitor.SavePicture($"{folder}/{number:00}-{movement}.png");
                character.SetTransform(new Vector3(0, 0, -9), -Vector3.UnitZ);
                character.PlayAnimation("Idle");
            }
        }
    }

    /// <summary>What goes on there, picture by picture.</summary>
    static async Task Film(Visitor visitor, float seconds, float every)
    {
        await DormWalks.Enter(visitor, isNight: false);
        const string folder = "artifacts/screens/dorm-life";
        Directory.CreateDirectory(folder);
        // For 300 seconds at 5 this gives 60 pictures, 000 to 059.
        for (var moment = 0; moment * every < seconds; moment++)
        {
            visitor.SavePicture($"{folder}/{moment:000}.png");
            await MainThread.Delay(every);
        }
    }
}
