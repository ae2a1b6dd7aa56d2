namespace Kelto.Networking;

/// <summary>A dormitory room that the player owns.</summary>
public class CustomDorm
{
    public int DormID;
    public string DormName = "";

    /// <summary>Beauty of the room with its furniture, see <see cref="Beauty"/>.</summary>
    public int Gorgeous;
    public int MatFloor, MatWall, MatBkG, Corridor;

    /// <summary>IDs of the units that live in the room.</summary>
    public List<long> CharacterList = [];
}
