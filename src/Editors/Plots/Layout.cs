namespace Kelto.Editors.Plots;

/// <summary>One part of a script file: a line, an option, or a jump to another line.</summary>
/// <param name="Node">Index of the line, of the line that the option belongs to, or of the jump's target. <see cref="Layout.End"/> ends the scene.</param>
/// <param name="Answer">Index of the option; -1 if the part is no option.</param>
/// <param name="Depth">Number of indentation steps.</param>
readonly record struct Piece(PieceKind Kind, int Node, int Answer, int Depth);

enum PieceKind
{
    Line, Answer, Turn,
}

/// <summary>
/// Sorts the linked lines of a scene into the order of a script. The lines that follow an option are indented below it. The line at which the story continues
/// after all options comes below them, without indentation.
/// </summary>
sealed class Layout
{
    public const int End = -1;

    readonly List<Pharagraphs> nodes;
    readonly Func<int, Line?> old;
    readonly Func<Line, int> find;
    readonly Script? script;
    readonly HashSet<int> told = [], awaited = [];
    readonly List<Piece> pieces = [];

    Layout(List<Pharagraphs> nodes, Script? script, Func<int, Line?> old, Func<Line, int> find) => (this.nodes, this.script, this.old, this.find) = (nodes, script, old, find);

    /// <param name="script">The previous script; null for a new scene.</param>
    /// <param name="old">Returns the line of the previous script for a node; null if the node is new.</param>
    /// <param name="find">Returns the index of the node for a line of the previous script; -1 if the node was deleted.</param>
    public static List<Piece> Of(List<Pharagraphs> nodes, Script? script, Func<int, Line?> old, Func<Line, int> find)
    {
        var layout = new Layout(nodes, script, old, find);
        // The scene starts with the node that no other node leads to.
        foreach (var first in Enumerable.Range(0, nodes.Count).OrderBy(i => nodes[i].parentNodeIndex.Count > 0))
        {
            if (layout.told.Contains(first)) continue;
            if (layout.pieces.Count > 0) layout.Turn(End, 0);
            layout.Lay(first, 0, End);
        }
        return layout.pieces;
    }

    public static int CountAnswers(Pharagraphs node)
        => Math.Max(node.childNodeIndex.Count > 1 ? node.childNodeIndex.Count : 0, node.optionCID != 0 ? 3 : node.optionBID != 0 ? 2 : node.optionAID != 0 ? 1 : 0);

    /// <summary>Adds a line to the script, and the lines that follow it.</summary>
    /// <param name="next">Index of the first node to add.</param>
    /// <param name="depth">Number of indentation steps.</param>
    /// <param name="follow">Index of the node that the script contains directly after these lines. No jump is needed to reach it.</param>
    void Lay(int next, int depth, int follow)
    {
        while (next != follow)
        {
            if (next == End || told.Contains(next) || awaited.Contains(next))
            {
                Turn(next, depth);
                return;
            }
            told.Add(next);
            pieces.Add(new Piece(PieceKind.Line, next, -1, depth));
            var (node, at) = (nodes[next], next);
            if (CountAnswers(node) is > 0 and var answers)
            {
                next = FindMeeting(at);
                LayAnswers(at, answers, depth, next == End ? follow : next);
                if (next == End) return;
            }
            else
            {
                next = node.childNodeIndex is [var only, ..] ? only : End;
                if (next == End || next == follow || old(at) is not { Jumps: true } || old(next) is null) continue;
                Turn(next, depth);
                return;
            }
        }
    }

    void LayAnswers(int asked, int answers, int depth, int follow)
    {
        var isNew = follow != End && awaited.Add(follow);
        var children = nodes[asked].childNodeIndex;
        for (var answer = 0; answer < answers; answer++)
        {
            pieces.Add(new Piece(PieceKind.Answer, asked, answer, depth));
            if (answer >= children.Count)
            {
                if (children.Count == 0) Turn(End, depth + 1);
            }
            else if (children[answer] == follow) Turn(follow, depth + 1);
            else Lay(children[answer], depth + 1, follow);
        }
        if (isNew) awaited.Remove(follow);
    }

    /// <summary>
    /// Finds the node at which the story continues after all options of a line. This is the same node as in the previous script. If that one had none, it is
    /// the nearest node to which two options lead.
    /// </summary>
    /// <returns>Index of the node; <see cref="End"/> if there is no such node.</returns>
    int FindMeeting(int asked)
    {
        var ways = nodes[asked].childNodeIndex.Select(Reach).ToList();
        if (old(asked)?.After is { } after && find(script!.Lines[after]) is >= 0 and var before && ways.Exists(way => way.ContainsKey(before)))
            return before;
        var met = ways.SelectMany(static way => way).GroupBy(static step => step.Key).Where(static steps => steps.Count() > 1)
            .OrderBy(static steps => steps.Sum(static step => step.Value)).ThenBy(static steps => steps.Key).Select(static steps => steps.Key);
        return met.FirstOrDefault(End);
    }

    /// <summary>
    /// Returns all nodes that can be reached from a node and are not in the script yet. The value is the number of links on the way to the node.
    /// </summary>
    Dictionary<int, int> Reach(int from)
    {
        var reached = new Dictionary<int, int>();
        var next = new Queue<(int Node, int Steps)>([(from, 0)]);
        while (next.TryDequeue(out var step))
            if (!told.Contains(step.Node) && reached.TryAdd(step.Node, step.Steps))
                foreach (var child in nodes[step.Node].childNodeIndex) next.Enqueue((child, step.Steps + 1));
        return reached;
    }

    void Turn(int to, int depth) => pieces.Add(new Piece(PieceKind.Turn, to, -1, depth));
}
