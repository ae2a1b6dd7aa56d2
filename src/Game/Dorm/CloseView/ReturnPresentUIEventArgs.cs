namespace Kelto.DormScene;

/// <summary>Texts and content of the return gift dialog.</summary>
public sealed class ReturnPresentUIEventArgs(string title, string content, List<Spoil> presentData) : EventArgs
{
    public readonly string titleTxt = title, contentTxt = content;
    public readonly List<Spoil> presentData = presentData;
}
