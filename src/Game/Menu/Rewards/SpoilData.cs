namespace Kelto;

/// <summary>A reward, and what is seen of it once that has been loaded.</summary>
public sealed class SpoilData(SpoilType type, int id, int count)
{
    public SpoilType type = type;
    public int id = id, count = count;
    public int rarity;
    public string name = "";
    public Sprite? icon;

    /// <summary>What cannot be loaded is told without a picture: the player has it all the same.</summary>
    public async Task LoadData()
    {
        try
        {
            var info = await PresetTools.GetCollectedInfo(type, id);
            (name, rarity, icon) = (info.name, info.rarity, info.icon);
        }
        catch (Exception exception) when (exception is not OperationCanceledException)
        {
            Log.Error(exception);
        }
    }
}
