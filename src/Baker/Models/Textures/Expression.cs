namespace Baker.Models;

/// <summary>The 16 facial expressions of a character, in the order of the texture: row by row, four in each.</summary>
enum Expression
{
    Calm, Smiling, Resolved, Glad,

    /// <summary>Eyes half closed. Also shown at the start and the end of a blink.</summary>
    Drowsy,
    Blinking, Worried, Surprised, Wry, Hurt, Angry, Beaming, Grieving, Shy, Asleep,

    /// <summary>Shown while the character shouts during an attack.</summary>
    CryingOut,
}
