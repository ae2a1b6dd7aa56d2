using System.Numerics;
using Engine;
using Kelto;
using Kelto.DormScene;
using Kelto.DormScene.Items.Placement;
using Kelto.Networking;

namespace Launcher;

sealed class CompanionScripts : UiScripts
{
    /// <summary>Preset IDs of five characters, one of each personality.</summary>
    static readonly int[] companions = [1, 2, 3, 5, 6];

    /// <summary>
    /// Furniture that <see cref="SaveActivities"/> puts into the room for its second series of pictures (a zither, a bathtub, seats and a bed): preset ID and
    /// grid cell of each item.
    /// </summary>
    static readonly (int Kind, Cell Cell)[] otherFurniture = [(52, new(1, 5)), (39, new(6, 5)), (33, new(4, 2)), (43, new(9, 3)), (31, new(11, 7))];

    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["dorm-life"] = static visitor => SavePictures(visitor, seconds: 300, interval: 5),
        ["dorm-steps"] = static visitor => SavePictures(visitor, seconds: 40, interval: 0.5f),
        ["dorm-use"] = static visitor => SaveActivities(visitor, ""),
    };

    /// <summary>Makes the units in <see cref="companions"/> residents of the current room.</summary>
    public static async Task MoveIn()
    {
        var units = User.SabrelNetwork;
        foreach (var row in companions)
            if (units.SabrelDict.Values.All(unit => unit.PresetID != row)) units.AddSabrelToDict(new Sabrel { ID = 1000 + row, PresetID = row });
        Rooms.CurrentDorm.characterList = [.. companions.Select(row => units.SabrelDict.Values.First(unit => unit.PresetID == row).ID)];
        await Rooms.ShowResidents();
    }

    /// <summary>
    /// Saves a close picture of each activity on the furniture: first with the initial furniture of the room, then with <see cref="otherFurniture"/>.
    /// </summary>
    /// <param name="movement">Name of the only animation to show; empty for all animations.</param>
    public static async Task SaveActivities(Visitor visitor, string movement)
    {
        const string folder = "artifacts/screens/dorm-use";
        Directory.CreateDirectory(folder);
        await DormScripts.Enter(visitor, isNight: false);
        Rooms.baseUI.baseUIView.hideButton.Clicked!();
        await SaveActivitiesInRoom(visitor, $"{folder}/inn", movement);
        foreach (var (kind, _) in otherFurniture)
            User.DormNetwork.UpdateFurniture(new Furniture { FurnitureID = kind, Quantity = 1 });
        List<FurnitureData> items = [.. otherFurniture.Select(static item => new FurnitureData { FurnitureID = item.Kind, grid = 1, sGridPosition = item.Cell, sFace = ItemFace.back })];
        await Rooms.ApplyLayout(new DormData { itemList = items });
        await SaveActivitiesInRoom(visitor, $"{folder}/other", movement);
        var view = Kelto.Core.GetSystem<DormCamera>()!;
        view.PlayerCtrlOn = true;
        view.ResetCamToAnchor(isDeploy: false);
        await MainThread.Delay(1.5);
    }

    static async Task SaveActivitiesInRoom(Visitor visitor, string name, string onlyMovement)
    {
        var characters = Kelto.Core.GetSystem<DormCharacterModelSystem>()!.GetCurrentCharacters();
        Kelto.Core.GetSystem<DormCamera>()!.PlayerCtrlOn = false;
        foreach (var character in characters)
        {
            character.SetForeverIdle(true);
            character.Object.ActiveSelf = false;
        }
        List<Vector3> oldPositions = [.. characters.Select(static character => character.Transform.Position)];
        var uses = Kelto.Core.GetSystem<InteractSystem>()!.interactableList.SelectMany(static item => item.InteractPointList)
            .SelectMany(static point => point.personalAnim, static (point, movement) => (point, movement));
        foreach (var (number, (point, movement)) in uses.ToList().Index())
        {
            if (onlyMovement != "" && movement != onlyMovement) continue;
            var character = characters[number % characters.Count];
            var pointTransform = point.Transform;
            character.Object.ActiveSelf = true;
            (point.User, var previousUser) = (character, point.User);
            character.SetTransform(pointTransform.Position, pointTransform.Forward);
            character.PlayAnimation(movement, playForce: true);
            await MainThread.Delay(2.4);
            var eye = Camera.Main!;
            // Place the camera so that the whole head is in the upper third of the picture.
            var height = MathF.Max(character.CharacterHead.Position.Y + 0.2f, 1.1f);
            (eye.Transform.Position, eye.Transform.LocalAngles,
                eye.FieldOfView) = (new Vector3(Math.Clamp(pointTransform.Position.X, -2.9f, 2.9f), height, pointTransform.Position.Z - 2.9f), new Vector3(9, 0, 0), 31);
            visitor.SavePicture($"{name}-{number:00}-{movement}.png");
            character.PlayAnimation("Idle");
            (point.User, character.Object.ActiveSelf) = (previousUser, false);
        }
        // Return each character to its previous position, because several characters may now be on the same bed.
        foreach (var (character, oldPosition) in characters.Zip(oldPositions))
        {
            character.SetTransform(oldPosition, character.Transform.Forward);
            character.Object.ActiveSelf = true;
        }
    }

    /// <summary>Saves pictures of the room at regular intervals.</summary>
    /// <param name="seconds">Total duration.</param>
    /// <param name="interval">Time between two pictures, in seconds.</param>
    static async Task SavePictures(Visitor visitor, float seconds, float interval)
    {
        await DormScripts.Enter(visitor, isNight: false);
        const string folder = "artifacts/screens/dorm-life";
        Directory.CreateDirectory(folder);
        for (var picture = 0; picture * interval < seconds; picture++)
        {
            visitor.SavePicture($"{folder}/{picture:000}.png");
            await MainThread.Delay(interval);
        }
    }
}
