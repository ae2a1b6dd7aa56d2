/*
 * Feeds faulty `.cut` texts to `UltimateSources` and expects a `SourceError` that gives the path,
 * the line and the reason. The theory puts each text into a small set of in-memory files, plans
 * and bakes them, and compares only the start of the message, so more text may follow the expected
 * reason.
 */
using System.Text;
using Baker;
using Baker.Ultimates;

namespace Engine.Tests;

public class CutInTests
{
    [Theory]
    [InlineData("prt sky plain", "A line cannot begin with \"prt\"; the nearest is \"part\"")]
    [InlineData("part sky plane", "There is no drawing \"plane\"; the nearest is \"plain\"")]
    [InlineData("part sky plain in band", "There is no part \"band\" above this line")]
    [InlineData("part sky plain tint $blue", "The placeholder \"$blue\" has no value")]
    [InlineData("part sky plain times 1,5", "\"1,5\" is not a number")]
    [InlineData("part sky plain\n0.1 0 0 0 1", "This line needs another value", 3)]
    [InlineData("part sky plain\n0.1 0 0 0 1 1 out-cubik", "There is no easing \"out-cubik\"", 3)]
    [InlineData("part sky plain\n0.1 0 0 0 1 1\n0.1 0 0 0 1 1", "The time must be later", 4)]
    public void InvalidLineIsReported(string written, string wrong, int line = 2)
    {
        SourceFile[] files =
        [
            File("ultimates/ye-su.cut", "length 2\n" + written), File("puppets/heroine.xml", "<Puppet/>"),
            File("ultimates/kit/plain.svg", "<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 10 6\"/>"),
        ];
        var error = Assert.Throws<SourceError>(() => new UltimateSources().Plan(files).Last().Bake().ToArray());
        Assert.StartsWith($"content/ultimates/ye-su.cut({line}): {wrong}", error.Message);
    }

    static SourceFile File(string path, string text) => new(path, Encoding.UTF8.GetBytes(text));
}
