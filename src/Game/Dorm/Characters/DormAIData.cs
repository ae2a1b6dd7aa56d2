using Kelto.DormScene.Items;

namespace Kelto.DormScene;

/// <summary>Behavior settings of a character in the dormitory, and data that its AI states share. Probabilities are in percent, times in seconds.</summary>
public sealed class DormAIData
{
    public float TALKBUBBLE_SHOWTIME = 3;

    /// <summary>Minimum and maximum time without an activity until the character decides what to do next, in seconds.</summary>
    public float IDLE_TIME_MIN = 3, IDLE_TIME_MAX = 8;

    /// <summary>Minimum and maximum time without movement until the character plays an idle animation or says something, in seconds.</summary>
    public float IDLE_TIME_THRESHOLD_MIN = 3, IDLE_TIME_THRESHOLD_MAX = 6;

    public float IDLE_TO_INTERACT_PROBABILITY = 80, IDLE_TO_MOVE_PROBABILITY = 15, IDLE_TO_LOOKAT_PROBABILITY = 15;
    public float IDLE_TALK_PROBABILITY = 25, IDLE_ANIM_PROBABILITY = 30;

    /// <summary>Minimum and maximum length of a walk, in world units. The character also ignores furniture that is farther away than the maximum.</summary>
    public float MOVE_RADIUS_MIN = 1.5f, MOVE_RADIUS_MAX = 10;

    /// <summary>Walking speed, in world units per second. It must match the "Walk" animation.</summary>
    public float MOVE_SPEED = 0.4f;

    /// <summary>Maximum duration of a walk, in seconds. It is longer than a walk through the whole room, so it only ends walks that are blocked.</summary>
    public float MOVE_TIME = 25;

    /// <summary>
    /// Probability that the character seeks company, in percent. It then uses furniture next to others, or walks to another character to talk.
    /// </summary>
    public float COMPANY_PROBABILITY = 25;

    public float INTERACT_TO_MOVE_PROBABILITY = 9, INTERACT_TALK_PROBABILITY = 60;
    public float LOOKAT_TIME_MIN = 3, LOOKAT_TIME_MAX = 5;

    /// <summary>Text that the character says if it is surrounded by furniture.</summary>
    public string TrappedText = "傢俱把我圍住了，幫我挪一下？";

    /// <summary>True to use only furniture without other characters. This applies when the characters receive their first positions in the room.</summary>
    public bool usesFreeFurnitureOnly;

    /// <summary>
    /// Furniture onto which the player has dropped the character; null if there is none. The character then uses the seat with the index
    /// <see cref="targetPointIndex"/>.
    /// </summary>
    public InteractableFurniture? targetFurniture;
    public int targetPointIndex = -1;

    /// <summary>
    /// Furniture that the character used before the player picked it up or opened its close view; null if there is none. <see cref="returnPointIndex"/> is the
    /// index of the seat.
    /// </summary>
    public InteractableFurniture? returnFurniture;
    public int returnPointIndex = -1;

    /// <summary>Returns the settings for a personality.</summary>
    public static DormAIData Create(string personality) => personality switch
    {
        // This personality moves often.
        "Energy" => new()
        {
            TrappedText = "喂！我被傢俱包圍啦！",
            IDLE_TIME_MAX = 5, IDLE_TO_MOVE_PROBABILITY = 35, IDLE_ANIM_PROBABILITY = 45, INTERACT_TO_MOVE_PROBABILITY = 15,
        },
        // This personality often seeks company.
        "Gentle" => new()
        {
            TrappedText = "我好像出不去了。不急，你慢慢搬。",
            COMPANY_PROBABILITY = 45, IDLE_TO_LOOKAT_PROBABILITY = 40, IDLE_TALK_PROBABILITY = 35, LOOKAT_TIME_MAX = 7,
        },
        // This personality often plays idle animations.
        "Arrogant" => new()
        {
            TrappedText = "誰把路堵了？把這些搬開。",
            IDLE_TO_INTERACT_PROBABILITY = 65, IDLE_TO_MOVE_PROBABILITY = 30, IDLE_ANIM_PROBABILITY = 50,
        },
        // This personality stays at an activity for a long time.
        "Indifferent" => new()
        {
            TrappedText = "出不去。也好。",
            IDLE_TIME_MIN = 5, IDLE_TIME_MAX = 12, IDLE_TO_INTERACT_PROBABILITY = 90, COMPANY_PROBABILITY = 5, IDLE_TO_LOOKAT_PROBABILITY = 5,
                IDLE_TALK_PROBABILITY = 10, INTERACT_TO_MOVE_PROBABILITY = 7, INTERACT_TALK_PROBABILITY = 30,
        },
        _ => new(),
    };
}
