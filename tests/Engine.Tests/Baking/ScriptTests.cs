/*
 * Compiles story scripts with `StorySources` and checks the plot and text assets, or the faults
 * that are reported. `Bake` always adds the shared list `Names`, which maps the words used in
 * scripts to asset names. Successful output is flattened to one string per line of dialogue, while
 * faults are searched for by file, row and part of the message.
 */
using System.Text;
using Baker;
using Baker.Stories;
using Newtonsoft.Json.Linq;

namespace Engine.Tests;

public class ScriptTests
{
    const string Names = """
        [people]
        甲 jia
        乙 yi
        [faces]
        微笑 smile
        [acts]
        走 Move 0.6
        [voices]
        嗯 hm
        [places]
        院子 bg_yard
        靠岸 moment 甲
        [sounds]
        風 wind
        """;

    /// <summary>The background of an answer is only visible in that answer. A character who has left does not appear in later lines.</summary>
    [Fact]
    public void ScriptBecomesPlot()
    {
        // The first line is followed by two answers, which both lead to the last line. The
        // children are therefore 1,2 for the first line, 3 for each answer and none at the end.
        var baked = Bake("""
            7 題
            @景 院子 @臺 甲 乙 @聲 風
            甲（微笑 走）：走了。
            - 好
              @景 靠岸
              甲：船上。
            - 不
              乙：嗯。
            乙（嗯）：{你}？
            """);
        var plot = JObject.Parse(Encoding.UTF8.GetString(baked.Single(thing => thing.Key == "TalkPlot_7.asset").Bytes));
        var texts = JArray.Parse(Encoding.UTF8.GetString(baked.Single(thing => thing.Kind == "text").Bytes)).ToDictionary(text => (int)text["ID"]!, text => $"{text["actorName"]}：{text["Content"]}");
        // Missing fields become empty strings but keep their separators, so the runs of spaces in
        // the expected lines show which fields are empty.
        var lines = plot["plotParagraphs"]!.Select(line => string.Join(' ', texts[(int)line["pharagraphsID"]!], line["background"], line["B_CG"], line["C_CG"], line["voice"], line["B_CG_Act"],
            string.Join(',', line["childNodeIndex"]!)));
        Assert.Equal(["甲：走了。 bg_yard jia_full_smile yi_full wind Move 1,2", "甲：船上。 moment     3", "乙：嗯。 bg_yard  yi_full   3", "乙：[:player_name]？ bg_yard  yi_full yi_hm  "], lines);
        // Children are given as indices into the paragraphs, but the jump of an option holds the
        // id of its paragraph.
        Assert.Equal(plot["plotParagraphs"]![2]!["pharagraphsID"], plot["plotParagraphs"]![0]!["optionBJump"]);
    }

    /// <summary>
    /// Two lines precede each script, so its first line is row 3. Some faults belong to an earlier
    /// row than one might expect: a fourth answer is reported at the line that offers the answers,
    /// and an endless loop at its first line.
    /// </summary>
    [Theory]
    [InlineData("甲：誰？", 3, "「甲」說話時不在臺上")]
    [InlineData("@臺 甲\n甲（大哭）：喔。", 4, "「大哭」不是表情")]
    [InlineData("@臺 丙", 3, "找不到「丙」的立繪")]
    [InlineData("@樂 吵\n：喔。", 3, "[music] 裡沒有「吵」")]
    [InlineData("：喔。\n- 一\n  ：喔。\n- 二\n  ：喔。\n- 三\n  ：喔。\n- 四\n  ：喔。", 3, "選項最多三個")]
    [InlineData("：喔。\n- 好\n- 不\n  ：喔。", 4, "沒有下文")]
    [InlineData("：喔。\n@到 天邊\n：喔。", 4, "找不到「@記 天邊」")]
    [InlineData("：一。\n@記 圈\n：二。\n：三。\n：四。\n@到 圈", 5, "到不了結尾")]
    [InlineData("：一。\n@完\n：二。", 5, "沒有任何一句接到這裡")]
    [InlineData("：什麼?", 3, "半形")]
    [InlineData("：这", 3, "「这」不是臺灣用的字")]
    [InlineData("：喔。\n@聲 風", 4, "屬於下一句")]
    public void FaultInScriptIsReportedWithItsLine(string script, int row, string fault)
    {
        // Faults are collected rather than thrown one by one, and a script may have others besides
        // the expected one.
        var faults = Assert.Throws<AggregateException>(() => Bake("7 題\n@景 院子\n" + script)).InnerExceptions;
        Assert.Contains(faults, one => one.Message.StartsWith($"content/story/7.txt({row}): ") && one.Message.Contains(fault));
    }

    [Fact]
    public void CopyOfAScriptInASubfolderIsReported()
    {
        // The copy in the subfolder gets the fault, and the message also names the file that
        // already has this number.
        SourceFile[] files = [File("7", "7 題\n@景 院子\n：新。"), File("old/7", "7 題\n@景 院子\n：舊。"), File("names", Names)];
        var fault = Assert.Throws<AggregateException>(() => new StorySources().Plan(files).Single().Bake().ToArray()).InnerExceptions.Single();
        Assert.StartsWith("content/story/old/7.txt(1): 劇情 7 已經在 content/story/7.txt 裡", fault.Message);
    }

    static List<Baked> Bake(string script) => [.. new StorySources().Plan([File("7", script), File("names", Names)]).Single().Bake()];

    static SourceFile File(string name, string text) => new($"story/{name}.txt", Encoding.UTF8.GetBytes(text));
}
