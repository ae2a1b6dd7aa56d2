namespace Kelto.DormScene;

/// <summary>What somebody has given to the player.</summary>
public sealed class ReturnPresentUIEventArgs(string title, string content, List<Spoil> presentData) : EventArgs
{
    public readonly string titleTxt = title, contentTxt = content;
    public readonly List<Spoil> presentData = presentData;
}
