namespace Kelto.Networking;

/// <summary>All that the player has ever met or owned, in ascending order.</summary>
public class Illustration
{
    public List<int> SabrelGetList = [], EnemyMet = [], AccessoryGetList = [], FurnitureGetList = [], TalkLineGetList = [];
}
