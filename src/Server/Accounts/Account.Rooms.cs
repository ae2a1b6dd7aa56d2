using Kelto.DormScene;

namespace Server;

// Rooms of the dormitory. A room's number is its place in the list.
public sealed partial class Account
{
    internal CustomDorm Room(int id) => Rooms.GetValueOrDefault(id) ?? throw new Refusal(Dorm_Not_Own);

    /// <summary>Every room comes with a plain floor, wall, view and corridor of its own.</summary>
    internal CustomDorm AddRoom()
    {
        var room = new CustomDorm { DormID = Rooms.Count, DormName = "新房間", MatFloor = 2, MatWall = 3, MatBkG = 4, Corridor = 5 };
        foreach (var id in Shell(room)) GiveFurniture(id, 1).Used++;
        Rooms.Add(room.DormID, room);
        room.Gorgeous = Beauty(room);
        return room;
    }

    /// <summary>The first room is lived in already: by whoever is there, with what the player owns.</summary>
    internal void MoveIn()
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
        room.CharacterList = [.. Units.Keys.Take(Dormitory.MostInRoom)];
        Player.DormUsedSBs = [.. room.CharacterList];
    }

    /// <summary>A kind of furniture for each <see cref="RoomPart"/>.</summary>
    internal static int[] Shell(CustomDorm room) => [room.MatFloor, room.MatWall, room.MatBkG, room.Corridor];

    internal int Beauty(CustomDorm room) => Kelto.DormScene.Beauty.Of(
        [.. Pieces.Values.Where(piece => piece.DormID == room.DormID).Select(piece => piece.FurnitureID).Concat(Shell(room)).Select(id => Row<FurniturePreset>(id))],
        Tables.Find<FurnitureThemePreset>);
}
