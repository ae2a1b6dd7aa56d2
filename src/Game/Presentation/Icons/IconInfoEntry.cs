namespace Kelto;

/// <summary>A reward of which an icon is wanted.</summary>
public class IconInfoEntry
{
    public SpoilType type;
    public int contentId;
}
