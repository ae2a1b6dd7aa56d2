using Kelto.Editors.Plots;

namespace Kelto.Editors;

public sealed partial class InfoMenuFunction
{
    /// <summary>The line whose background name the author is typing, and its background before; null if the author is not typing there.</summary>
    (Pharagraphs Line, string Background)? typedOver;

    /// <summary>Passes a new background on to the following lines. While the author types its name, this waits until the name is complete.</summary>
    void FollowBackground(Pharagraphs node, string before)
    {
        if (Field(BackgroundName).IsFocused) typedOver ??= (node, before);
        else PassOn(node, nameof(Pharagraphs.background), before);
    }

    void EndBackgroundName()
    {
        if (typedOver is not var (line, before)) return;
        typedOver = null;
        PassOn(line, nameof(Pharagraphs.background), before);
    }

    /// <summary>
    /// Changes the background or music of the following lines as well, as far as they had the same one. A line after several options changes only if all lines
    /// before it change.
    /// </summary>
    /// <param name="field">Name of the field in <see cref="Pharagraphs"/>.</param>
    /// <param name="before">Value of the field before the change.</param>
    void PassOn(Pharagraphs line, string field, string before)
    {
        var nodes = plotAssetMenu.plotParagraphs;
        var now = line.Get<string>(field);
        // Lines with an empty value take over the new one by themselves.
        if (now == before || before == "" || !nodes.Contains(line)) return;
        var changed = new HashSet<int> { nodes.IndexOf(line) };
        var next = new Stack<int>(line.childNodeIndex);
        while (next.TryPop(out var index))
        {
            var node = nodes[index];
            if (node.Get<string>(field) is var own && own != before && own != "" || !node.parentNodeIndex.TrueForAll(changed.Contains) || !changed.Add(index)) continue;
            if (own != "") node.Set(field, now);
            foreach (var child in node.childNodeIndex) next.Push(child);
        }
    }
}
