using Kelto;
using Kelto.Networking;

namespace Server;

/// <summary>A reward that the player receives after finishing the part <see cref="lesson"/> of the tutorial.</summary>
sealed class LessonGift : Spoil
{
    public TutorialFlag lesson;
}
