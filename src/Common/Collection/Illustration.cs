namespace Kelto.Networking;

/// <summary>IDs of everything that the player has ever owned or encountered, in ascending order.</summary>
public class Illustration
{
    public List<int> SabrelGetList = [], EnemyMet = [], AccessoryGetList = [], FurnitureGetList = [], TalkLineGetList = [];
}
