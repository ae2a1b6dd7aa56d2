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

    /// <summary>Cells on the floor where <see cref="SaveActivities"/> places furniture. At each of them, there is room for a bed.</summary>
    static readonly Cell[] places = [new(1, 5), new(6, 5), new(4, 2), new(11, 7), new(9, 3)];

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
    /// Saves a close picture of each activity on the furniture: first with the initial furniture of the room, then with all other furniture of the table.
    /// </summary>
    /// <param name="movement">Name of the only animation to show; empty for all animations.</param>
    public static async Task SaveActivities(Visitor visitor, string movement)
    {
        const string folder = "artifacts/screens/dorm-use";
        Directory.CreateDirectory(folder);
        await DormScripts.Enter(visitor, isNight: false);
        Rooms.baseUI.baseUIView.hideButton.Clicked!();
        var movements = await SaveActivitiesInRoom(visitor, $"{folder}/inn", movement);
        var shown = Rooms.CurrentDorm.itemList.Select(static item => item.FurnitureID).ToHashSet();
        foreach (var (room, others) in FurniturePreset.Instance.Datas.Where(row => row.interactable && !shown.Contains(row.ID)).Chunk(places.Length).Index())
        {
            foreach (var row in others) User.DormNetwork.UpdateFurniture(new Furniture { FurnitureID = row.ID, Quantity = 1 });
            var items = others.Zip(places, static (row, cell) => new FurnitureData { FurnitureID = row.ID, grid = 1, sGridPosition = cell, sFace = ItemFace.back });
            await Rooms.ApplyLayout(new DormData { itemList = [.. items] });
            movements.AddRange(await SaveActivitiesInRoom(visitor, $"{folder}/other-{room + 1}", movement));
        }
        if (movement != "") CheckName(movement, movements);
        var view = Kelto.Core.GetSystem<DormCamera>()!;
        view.PlayerCtrlOn = true;
        view.ResetCamToAnchor(isDeploy: false);
        await MainThread.Delay(1.5);
    }

    /// <returns>The names of all animations that characters can play in this room.</returns>
    static async Task<List<string>> SaveActivitiesInRoom(Visitor visitor, string name, string onlyMovement)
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
            .SelectMany(static point => point.personalAnim, static (point, movement) => (point, movement)).ToList();
        foreach (var (number, (point, movement)) in uses.Index())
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
        return uses.ConvertAll(static use => use.movement);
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
