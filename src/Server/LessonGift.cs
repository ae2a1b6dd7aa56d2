using Kelto;
using Kelto.Networking;

namespace Server;

/// <summary>A reward that the player receives after finishing a part of the tutorial.</summary>
sealed class LessonGift : Spoil
{
    public TutorialFlag lesson;
}
