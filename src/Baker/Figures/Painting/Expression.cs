namespace Baker.Figures;

/// <summary>The sixteen faces that a unit can make, in the order of their sheet, row by row.</summary>
enum Expression
{
    Calm, Smiling, Resolved, Glad,

    /// <summary>Also on the way to the next.</summary>
    Drowsy,
    Blinking, Worried, Surprised, Wry, Hurt, Angry, Beaming, Grieving, Shy, Asleep,

    /// <summary>In an attack.</summary>
    CryingOut,
}
