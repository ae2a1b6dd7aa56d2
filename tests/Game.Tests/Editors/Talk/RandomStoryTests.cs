/*
 * Puts every numbered story through 40 random edits and checks that what is written can be read
 * back. Change alters the node graph in memory and returns a short note; the test writes the story
 * after each edit, and on some rounds checks the text for losses and goes on with the story read
 * from it. Links are indexes into the node list, stored at both ends, so Change and ClearLinks
 * must keep childNodeIndex and parentNodeIndex in step.
 */
using Kelto.Editors.Plots;

namespace Kelto.Tests;

public class RandomStoryTests
{
    /// <summary>
    /// Apart from the first, these texts are awkward on purpose: they resemble marks of the story
    /// format, are empty, or have spaces at the ends.
    /// </summary>
    static readonly string[] texts = ["走吧。", "- 走", "@完 @景 院子", "#", "喔：", "", " 空 白 ", "{你}？", "好 @情 2"];

    /// <summary>
    /// Changes all stories at random, as the editor does. Every story can be saved and read again, unless the editor reports what a file cannot contain.
    /// </summary>
    [Fact]
    public void ChangedStoryIsReadAsItWasWritten()
    {
        var folder = Path.Combine(Content.FindShippedFolder(), "../../content/story");
        var words = File.ReadAllText(Path.Combine(folder, "names.txt"));
        // Only names that begin with a digit are stories, which leaves out names.txt. The order is
        // fixed because the position of a file is also its random seed, so that a failure can be
        // repeated.
        var files = Directory.GetFiles(folder, "*.txt").Where(static file => char.IsDigit(Path.GetFileName(file)[0])).Order().ToArray();
        var faults = new List<string>();
        foreach (var (seed, file) in files.Index())
        {
            var (random, known) = (new Random(seed), words);
            var names = new Names(known, static (_, _) => { });
            var number = int.Parse(Path.GetFileNameWithoutExtension(file));
            var story = new Story(number, File.ReadAllText(file), names, static _ => null);
            var done = new List<string>();
            for (var i = 0; i < 40; i++)
            {
                done.Add(Change(story, random));
                try
                {
                    var text = story.Write(out var order);
                    // Next(3) gives 0, 1 or 2, so about two of three rounds stop here. Several
                    // edits can thus pile up before the text is read again.
                    if (random.Next(3) > 0) continue;
                    if (story.FindLost(text, order) is { } lostLine)
                    {
                        // The editor reports the invalid name and saves nothing.
                        if (story.Plot.Menu.plotParagraphs.Exists(node => story.FindUnwritableName(node) is not null))
                        {
                            // Clears the three names in all nodes, so that the following rounds
                            // can save again.
                            foreach (var node in story.Plot.Menu.plotParagraphs) (node.background, node.slidePicture, node.A_Effect) = ("", "", "");
                            done.Add("correct");
                            continue;
                        }
                        faults.Add($"{file}: node {lostLine} after {string.Join(", ", done)}");
                        break;
                    }
                    // The inner assignment runs first, so the list is read with the added names,
                    // and known keeps them for the next save.
                    names = new Names(known = names.AddTo(known), (row, fault) => faults.Add($"names.txt({row}): {fault}"));
                    story = new Story(number, text, names, static _ => null);
                    done.Add("save");
                }
                catch (Exception exception)
                {
                    // The first fault ends the work on this story, as later edits would build on a
                    // broken state. The other stories still run.
                    faults.Add($"{file}: {exception.Message} {exception.StackTrace!.Split('\n')[1]} after {string.Join(", ", done)}");
                    break;
                }
            }
        }
        // Shows the shortest report, which usually has the fewest edits to repeat.
        Assert.True(faults.Count == 0, $"{faults.Count}\n{string.Join("\n", faults.OrderBy(static fault => fault.Length).Take(1))}");
    }

    static string Change(Story story, Random random)
    {
        var nodes = story.Plot.Menu.plotParagraphs;
        // An empty story can only grow, since the code below needs a node to pick. Otherwise one
        // round in six adds a node.
        if (nodes.Count == 0 || random.Next(6) == 0)
        {
            nodes.Add(new Pharagraphs { TreePosition = new Vector2(random.Next(900), -random.Next(900)) });
            return "add";
        }
        var (from, to) = (random.Next(nodes.Count), random.Next(nodes.Count));
        var node = nodes[from];
        // Next(7) gives 0 to 6. Linking has two of the seven numbers, and only 5 reaches the
        // default case.
        switch (random.Next(7))
        {
            case 0:
                // All links to the node must go before RemoveAt, while the indexes still fit.
                // ToArray is needed because ClearLinks removes entries from the very list being
                // walked. A parent loses all its children here, not just this one.
                foreach (var child in node.childNodeIndex) nodes[child].parentNodeIndex.Remove(from);
                foreach (var parent in node.parentNodeIndex.ToArray()) ClearLinks(nodes, parent);
                nodes.RemoveAt(from);
                // The nodes behind the deleted one move up by one place. After deleting node 2, a
                // link to 3 becomes 2, and a link to 1 stays.
                foreach (var links in nodes.SelectMany(static other => new[] { other.parentNodeIndex, other.childNodeIndex }))
                    for (var k = 0; k < links.Count; k++)
                        if (links[k] >= from) links[k]--;
                return $"delete {from}";
            case 1:
                ClearLinks(nodes, from);
                return $"unlink {from}";
            case 2 or 3:
                // A node has at most three children. Links to itself, repeated links and direct
                // links back are refused as well.
                if (from == to || node.childNodeIndex.Count == 3 || node.parentNodeIndex.Contains(to) || node.childNodeIndex.Contains(to)) return "nothing";
                node.childNodeIndex.Add(to);
                nodes[to].parentNodeIndex.Add(from);
                return $"link {from} {to}";
            case 6:
                node.Set(((string[])["background", "slidePicture", "A_Effect"])[random.Next(3)], texts[random.Next(texts.Length)]);
                return $"names {from} {node.background}|{node.slidePicture}|{node.A_Effect}";
            case 4:
                var text = texts[random.Next(texts.Length)];
                // The texts for single tempers are switched off, so that the node has only the
                // text set in the next line.
                foreach (var personality in Names.Tempers.Values) node.Set(personality + "ID", 0);
                // If the node has no words yet, empty ones are the start. Rewrite returns the
                // number under which the words are found, and the node must store it.
                node.pharagraphsID = story.Rewrite(node.pharagraphsID, (story.Find(node.pharagraphsID) ?? new Words("", "")) with { Text = text });
                return $"say {from} {text}";
            default:
                var option = "ABC"[random.Next(3)];
                node.Set($"option{option}ID", story.Rewrite(node.Get<int>($"option{option}ID"), new Words("", texts[random.Next(texts.Length - 1)])));
                return $"option {from}{option}";
        }
    }

    /// <summary>
    /// Takes all children from a node, together with its three options, and removes the node from
    /// the parent list of each child.
    /// </summary>
    static void ClearLinks(List<Pharagraphs> nodes, int parent)
    {
        var node = nodes[parent];
        (node.optionAID, node.optionBID, node.optionCID) = (0, 0, 0);
        foreach (var child in node.childNodeIndex) nodes[child].parentNodeIndex.RemoveAll(parentIndex => parentIndex == parent);
        node.childNodeIndex = [];
    }
}
