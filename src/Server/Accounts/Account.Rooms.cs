using Kelto.DormScene;

namespace Server;

// Dormitory rooms. The ID of a room is its index.
public sealed partial class Account
{
    internal CustomDorm Room(int id) => Rooms.GetValueOrDefault(id) ?? throw new Rejection(Dorm_Not_Own);

    /// <summary>Adds a room with a plain floor, wallpaper, view and corridor.</summary>
    internal CustomDorm AddRoom()
    {
        var room = new CustomDorm { DormID = Rooms.Count, DormName = "新房間", MatFloor = 2, MatWall = 3, MatBkG = 4, Corridor = 5 };
        foreach (var id in BasicFurniture(room)) GiveFurniture(id, 1).Used++;
        Rooms.Add(room.DormID, room);
        room.Gorgeous = Beauty(room);
        return room;
    }

    /// <summary>Creates the first room, furnished and with the player's units as residents.</summary>
    internal void AddFirstRoom()
    {
        var room = AddRoom();
        room.DormName = "望燈小屋";
        foreach (var piece in Tables.All<FurnitureSetting>("StartRoom"))
        {
            var id = (int)NewID();
            Pieces[id] = new FurnitureSetting { ID = id, FurnitureID = piece.FurnitureID, Grid = piece.Grid, PosX = piece.PosX, PosY = piece.PosY, Face = piece.Face };
            Furniture[piece.FurnitureID].Used++;
        }
        room.Gorgeous = Beauty(room);
        room.CharacterList = [.. Units.Keys.Take(Dormitory.MaxResidents)];
        Player.DormUsedSBs = [.. room.CharacterList];
    }

    /// <summary>IDs of the floor, wallpaper, view and corridor, in the order of <see cref="RoomPart"/>.</summary>
    internal static int[] BasicFurniture(CustomDorm room) => [room.MatFloor, room.MatWall, room.MatBkG, room.Corridor];

    internal int Beauty(CustomDorm room) => Kelto.DormScene.Beauty.Of(
        [.. Pieces.Values.Where(piece => piece.DormID == room.DormID).Select(piece => piece.FurnitureID).Concat(BasicFurniture(room)).Select(id => Row<FurniturePreset>(id))],
        Tables.Find<FurnitureThemePreset>);
}
