/*
 * Bakes `.cut` files that contain one mistake each, and checks the wording and the line number of
 * the resulting `SourceError`. Every case shares the same puppet and the same kit drawing "plain",
 * so the text in `written` is the only thing that varies.
 */
using System.Text;
using Baker;
using Baker.Ultimates;

namespace Engine.Tests;

public class CutTests
{
    [Theory]
    [InlineData("prt sky plain", "\"prt\" begins no line; the nearest is \"part\"")]
    [InlineData("part sky plane", "There is no drawing \"plane\"; the nearest is \"plain\"")]
    [InlineData("part sky plain in band", "There is no \"band\" before this line")]
    [InlineData("part sky plain tint $blue", "Nothing says what \"$blue\" is")]
    [InlineData("part sky plain times many", "\"many\" is no number")]
    [InlineData("part sky plain\n0.1 0 0 0 1", "The line lacks a word", 3)]
    [InlineData("part sky plain\n0.1 0 0 0 1 1 out-cubik", "There is no way \"out-cubik\"", 3)]
    [InlineData("part sky plain\n0.1 0 0 0 1 1\n0.1 0 0 0 1 1", "The times of a part go on", 4)]
    public void AWrongLineIsNamed(string written, string wrong, int line = 2)
    {
        SourceFile[] files =
        [
            File("ultimates/ye-su.cut", "length 2\n" + written), File("puppets/heroine.xml", "<Puppet/>"),
            File("ultimates/kit/plain.svg", "<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 10 6\"/>"),
        ];
        // `Last` relies on the job of the cut being planned after any others. `ToArray` consumes
        // the whole result, so an error also counts if it arises only while items are produced.
        var error = Assert.Throws<SourceError>(() => new UltimateSources().Plan(files).Last().Bake().ToArray());
        Assert.StartsWith($"content/ultimates/ye-su.cut({line}): {wrong}", error.Message);
    }

    static SourceFile File(string path, string text) => new(path, Encoding.UTF8.GetBytes(text));
}
