using System.Globalization;
using System.Xml.Linq;

namespace RTE.CharacterEditor;

/// <summary>
/// Stores what has changed of somebody where the game reads it: her line in the list of characters, her animators, her route, and how her hair swings.
/// What she shares with others stays as it is: she gets pages of her own, which her line names.
/// </summary>
public static class SaveSystem
{
    /// <summary>All of it or nothing; false where nothing was stored, after the user was told why.</summary>
    /// <param name="newKey">Stores it as a further look of hers: "C_01_00001_03".</param>
    public static async Task<bool> Save(ParamSystem edited, string? newKey = null)
    {
        if (edited.CurrentBaseAM is not { } record) return false;
        var line = edited.Look!.NewFigure is null ? CharacterLine.Find(edited.Look.Key, edited.Dress) : CharacterLine.Begin(edited.Look);
        if (line is null) return false;
        if (newKey is not null) line.CopyAs(newKey);
        foreach (var (name, value) in edited.Said) line.Set(name, value);

        var changes = new List<(SourceText, string?)>();
        WriteAnimator(record.battleAnimator, "animator", line.OwnName);
        WriteAnimator(record.dormAnimator, "home", line.Figure + "_home");
        if (edited.IsRouteChanged)
        {
            var (own, shared) = ($"config/routes/{line.OwnName}.json", SourceText.Open($"config/routes/{edited.CurrentRouteAM!.Name}.json")!);
            changes.Add((SourceText.Open(own) ?? SourceText.New(own), RecordText.Write(edited.CurrentRouteAM, shared.Text)));
            line.Set("route", line.OwnName);
        }
        DropUnused("animator", $"animators/{line.OwnName}.xml");
        DropUnused("home", $"animators/{line.Figure}_home.xml");
        DropUnused("route", $"config/routes/{line.OwnName}.json");
        if (edited.Loosened.Count > 0) changes.Add(Loosen(line, edited.Loosened));
        changes.Add(line.Change);
        return await SourceText.StoreAll([.. changes]);

        void WriteAnimator(AnimatorController? animator, string name, string own)
        {
            var motions = edited.ChangedMotions(animator).ToArray();
            if (motions.Length == 0) return;
            var shown = Path.GetFileNameWithoutExtension(animator!.Name);
            var page = shown == own ? AnimatorPage.Open(own)! : AnimatorPage.Like(shown, own);
            foreach (var motion in motions) page.Write(motion);
            changes.Add(page.Change);
            if (shown != own) line.Set(name, own);
        }

        // She moves like all others again, and has not got anything new of her own.
        void DropUnused(string name, string page)
        {
            if (edited.Said.ContainsKey(name) && changes.TrueForAll(change => change.Item1.Path != page) && SourceText.Open(page) is { } file)
                changes.Add((file, null));
        }
    }

    /// <summary>Takes a further look away, with the pages that nobody else has; false where nothing was changed.</summary>
    public static async Task<bool> Delete(KnownLook look)
    {
        if (CharacterLine.Find(look.Key, "") is not { IsFurther: true } line) return false;
        line.Remove();
        var changes = new List<(SourceText, string?)> { line.Change };
        foreach (var (name, path) in ((string, string)[])[("animator", $"animators/{line.OwnName}.xml"), ("route", $"config/routes/{line.OwnName}.json")])
            if (!line.IsNamed(name, line.OwnName) && SourceText.Open(path) is { } page) changes.Add((page, null));
        return await SourceText.StoreAll([.. changes]);
    }

    static (SourceText, string?) Loosen(CharacterLine line, Dictionary<string, float> loosened)
    {
        var file = SourceText.Open($"models/{(line.IsFoe ? "foes" : "units")}/{line.Figure}.xml")!;
        var page = XmlText.Read(file.Text);
        if (line.IsFoe)
        {
            foreach (var joint in page.Descendants("Joint"))
                if (loosened.TryGetValue(joint.Attribute("name")!.Value, out var softness)) joint.SetAttributeValue("loose", Say(softness));
        }
        else
        {
            var said = (page.Root!.Attribute("loose")?.Value ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries).ToDictionary(static one => one.Split(' ')[0]);
            foreach (var (joint, softness) in loosened) said[joint] = $"{joint} {Say(softness)}";
            page.Root.SetAttributeValue("loose", string.Join(", ", said.Values));
        }
        return (file, XmlText.Write(file.Text, page));

        static string Say(float value) => value.ToString("0.##", CultureInfo.InvariantCulture);
    }
}
