namespace Kelto.Networking;

/// <summary>A room that the player owns.</summary>
public class CustomDorm
{
    public int DormID;
    public string DormName = "";

    /// <summary>How beautiful it is.</summary>
    public int Gorgeous;
    public int MatFloor, MatWall, MatBkG, Corridor;

    /// <summary>The units that live there.</summary>
    public List<long> CharacterList = [];
}
