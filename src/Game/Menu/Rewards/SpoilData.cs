namespace Kelto;

/// <summary>A reward with the name, rarity and icon that <see cref="LoadData"/> loads.</summary>
public sealed class SpoilData(SpoilType type, int id, int count)
{
    public SpoilType type = type;
    public int id = id, count = count;
    public int rarity;
    public string name = "";
    public Sprite? icon;

    /// <summary>Loads the name, rarity and icon. If this fails, the reward is shown without them, because the player has already received it.</summary>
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
