using Kelto.DormScene.Items;

namespace Kelto.DormScene;

/// <summary>How somebody spends her time at home, and what her states tell each other. Probabilities are percentages.</summary>
public sealed class DormAIData
{
    public float TALKBUBBLE_SHOWTIME = 3;

    /// <summary>How long she stands before she thinks of something to do.</summary>
    public float IDLE_TIME_MIN = 3, IDLE_TIME_MAX = 8;

    /// <summary>How long she stands still before she stretches or says something.</summary>
    public float IDLE_TIME_THRESHOLD_MIN = 3, IDLE_TIME_THRESHOLD_MAX = 6;

    public float IDLE_TO_INTERACT_PROBABILITY = 80, IDLE_TO_MOVE_PROBABILITY = 15, IDLE_TO_LOOKAT_PROBABILITY = 15;
    public float IDLE_TALK_PROBABILITY = 25, IDLE_ANIM_PROBABILITY = 30;

    /// <summary>How far she walks for the sake of it; furniture is sought as far as that.</summary>
    public float MOVE_RADIUS_MIN = 1.5f, MOVE_RADIUS_MAX = 10;

    /// <summary>The feet of all go this fast in "Walk".</summary>
    public float MOVE_SPEED = 0.4f;

    /// <summary>After this long she has had enough of walking: from wall to wall it takes less.</summary>
    public float MOVE_TIME = 25;

    /// <summary>How often she seeks company: takes a seat where somebody is already, or goes over to a friend for a talk. Else she rather has a place to herself.</summary>
    public float COMPANY_PROBABILITY = 25;

    public float INTERACT_TO_MOVE_PROBABILITY = 9, INTERACT_TALK_PROBABILITY = 60;
    public float LOOKAT_TIME_MIN = 3, LOOKAT_TIME_MAX = 5;

    /// <summary>What she says when furniture stands all round her.</summary>
    public string WalledIn = "傢俱把我圍住了，幫我挪一下？";

    /// <summary>She takes only what nobody else uses, and where nobody hides her.</summary>
    public bool keepsApart;

    /// <summary>What she was put down on, and the place there; read once, by the state that seats her.</summary>
    public InteractableFurniture? targetFurniture;
    public int targetPointIndex = -1;

    /// <summary>What she was lifted from, or got up from for the player.</summary>
    public InteractableFurniture? returnFurniture;
    public int returnPointIndex = -1;

    /// <summary>To each temperament its own evening.</summary>
    public static DormAIData Of(string personality) => personality switch
    {
        // Hardly ever still.
        "Energy" => new()
        {
            WalledIn = "喂！我被傢俱包圍啦！",
            IDLE_TIME_MAX = 5, IDLE_TO_MOVE_PROBABILITY = 35, IDLE_ANIM_PROBABILITY = 45, INTERACT_TO_MOVE_PROBABILITY = 15,
        },
        // Has time for everybody.
        "Gentle" => new()
        {
            WalledIn = "我好像出不去了。不急，你慢慢搬。",
            COMPANY_PROBABILITY = 45, IDLE_TO_LOOKAT_PROBABILITY = 40, IDLE_TALK_PROBABILITY = 35, LOOKAT_TIME_MAX = 7,
        },
        // Wants to be seen.
        "Arrogant" => new()
        {
            WalledIn = "誰把路堵了？把這些搬開。",
            IDLE_TO_INTERACT_PROBABILITY = 65, IDLE_TO_MOVE_PROBABILITY = 30, IDLE_ANIM_PROBABILITY = 50,
        },
        // Where she lies, she lies.
        "Indifferent" => new()
        {
            WalledIn = "出不去。也好。",
            IDLE_TIME_MIN = 5, IDLE_TIME_MAX = 12, IDLE_TO_INTERACT_PROBABILITY = 90, COMPANY_PROBABILITY = 5, IDLE_TO_LOOKAT_PROBABILITY = 5,
                IDLE_TALK_PROBABILITY = 10, INTERACT_TO_MOVE_PROBABILITY = 7, INTERACT_TALK_PROBABILITY = 30,
        },
        _ => new(),
    };
}
