/*
 * Maps the key "tool-sample" to a walk that opens "ToolSample".
 */
namespace Launcher;

sealed class SampleWalks : RoomWalks
{
    protected override Dictionary<string, Func<Visitor, Task>> Ways => new()
    {
        ["tool-sample"] = visitor => visitor.Open("ToolSample"),
    };
}
