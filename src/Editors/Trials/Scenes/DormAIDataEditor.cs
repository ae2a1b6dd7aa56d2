/*
 * Shows the values of one DormAIData object as editable rows and copies them into the data of the
 * characters present, frame by frame. The table of fields drives both the rows and the copying, so
 * a value missing from it is neither shown nor applied. Without a dormitory system there is
 * nothing to copy to.
 */
using Kelto.DormScene;

namespace Kelto.Editors;

/// <summary>
/// A test panel for the behaviour of characters in the dormitory. While it is open, all characters use its values instead of those of their personality.
/// </summary>
public sealed class DormAIDataEditor : Component
{
    /// <summary>
    /// The first argument must be the exact name of a DormAIData member, because Member.Find looks
    /// it up by that text. ResetChange passes the first entry to the rows separately from the rest.
    /// </summary>
    static readonly MemberField[] fields =
    [
        Seconds("TALKBUBBLE_SHOWTIME", "說話多久", 10),
        Seconds("IDLE_TIME_MIN", "至少站著", 30), Seconds("IDLE_TIME_MAX", "最多站著", 30),
        Seconds("IDLE_TIME_THRESHOLD_MIN", "至少不動", 30), Seconds("IDLE_TIME_THRESHOLD_MAX", "最多不動", 30),
        Percent("IDLE_TALK_PROBABILITY", "自言自語"), Percent("IDLE_ANIM_PROBABILITY", "伸伸懶腰"),
        Percent("IDLE_TO_INTERACT_PROBABILITY", "去用傢俱"), Percent("COMPANY_PROBABILITY", "找伴"), Percent("INTERACT_TO_MOVE_PROBABILITY", "起身走走"),
        Percent("INTERACT_TALK_PROBABILITY", "坐著聊天"),
        Percent("IDLE_TO_LOOKAT_PROBABILITY", "看看別人"), Seconds("LOOKAT_TIME_MIN", "至少看著", 30), Seconds("LOOKAT_TIME_MAX", "最多看著", 30),
        Percent("IDLE_TO_MOVE_PROBABILITY", "去走一走"), Metres("MOVE_RADIUS_MIN", "至少走遠"), Metres("MOVE_RADIUS_MAX", "最多走遠"),
        Seconds("MOVE_TIME", "最多走", 60), new("MOVE_SPEED", "走得多快") { Max = 2 },
    ];

    /// <summary>
    /// ResetChange replaces this object and shows the new one in the same step, so the rows and
    /// OnUpdate work on the same data.
    /// </summary>
    DormAIData editorAIData = new();

    [Authored] public MemberRows rows = null!;

    /// <summary>Resets all values to their defaults.</summary>
    public void ResetChange() => rows.Show(editorAIData = new DormAIData(), fields[0], fields[1..]);

    protected override void OnStarted() => ResetChange();

    protected override void OnUpdate()
    {
        foreach (var resident in Core.GetSystem<DormCharacterModelSystem>()?.GetCurrentCharacters() ?? [])
        {
            // Repeated each frame, so an edit reaches the characters at once and someone who
            // enters later gets the values too.
            foreach (var field in fields) Member.Find(resident.AIData, field.Member).Value = Member.Find(editorAIData, field.Member).Value;
        }
    }

    static MemberField Seconds(string member, string label, float most) => new(member, label) { Unit = "秒", Max = most };

    static MemberField Percent(string member, string label) => new(member, label) { Unit = "%", Max = 100 };

    static MemberField Metres(string member, string label) => new(member, label) { Unit = "公尺", Max = 10 };
}
