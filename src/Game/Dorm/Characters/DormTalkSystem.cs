namespace Kelto.DormScene;

/// <summary>Lets those who live in the room say something.</summary>
[Unbuilt]
public sealed class DormTalkSystem : IGameSystem
{
    /// <summary>Shows a line of hers over her head.</summary>
    public void Talk(DormCharacter character, string text, float showTime)
    {
    }

    /// <summary>Lets her say something that fits.</summary>
    public void RandomTalk(DormCharacter character, TalkLineRelationShip relationship, TalkLineState state, float showTime)
    {
    }
}
