/*
 * Maps the key "effects" to a function that opens "Effects".
 */
namespace Launcher;

sealed class EffectWalks : RoomWalks
{
    protected override Dictionary<string, Func<Visitor, Task>> Ways => new()
    {
        ["effects"] = visitor => visitor.Open("Effects"),
    };
}
