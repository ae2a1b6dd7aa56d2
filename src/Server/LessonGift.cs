using Kelto;
using Kelto.Networking;

namespace Server;

/// <summary>What comes to a player when she has learned something.</summary>
sealed class LessonGift : Spoil
{
    public TutorialFlag lesson;
}
