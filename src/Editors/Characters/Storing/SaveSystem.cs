using System.Globalization;
using System.Xml.Linq;

namespace RTE.CharacterEditor;

/// <summary>
/// Saves the changes of a character to the files that the game reads: the list of characters, animators, route, and the softness of hair and clothes.
/// Files that other skins use stay unchanged: the skin gets files of its own.
/// </summary>
public static class SaveSystem
{
    const string Outdated = "這個角色在這裡打開之後，又在別的地方改過。\n兩邊都改過的地方，要用這裡的蓋過去嗎？";

    /// <summary>Saves everything or nothing. Returns false if nothing was saved; the author has then seen the reason.</summary>
    /// <param name="newKey">Key of a new skin, such as "C_01_00001_03", to which the changes are saved; null for the skin that is open.</param>
    public static async Task<bool> Save(ParamSystem edited, string? newKey = null)
    {
        if (edited.CurrentBaseAM is not { } record) return false;
        if (newKey is null && await edited.IsOutdated() && !await Questions.Ask("檔案改過了", Outdated, "蓋過去", "取消", losesWork: true)) return false;
        // Another tool can have deleted the skin of a weapon after the author selected it here.
        var weapons = WeaponFolder.FindAll();
        if (((string[])["left", "right"]).Select(edited.Said.GetValueOrDefault).FirstOrDefault(weapon => !string.IsNullOrEmpty(weapon) && !weapons.Contains(weapon)) is { } missing)
        {
            await Questions.Tell("沒有儲存", $"武器 {missing} 已經刪掉了，請先換一把。");
            return false;
        }
        var line = edited.Look!.NewFigure is null ? CharacterLine.Find(edited.Look.Key, edited.Dress) : CharacterLine.Begin(edited.Look);
        if (line is null) return false;
        if (newKey is not null) line.CopyAs(newKey);
        foreach (var (name, value) in edited.Said)
            if (value is null) line.Reset(name, name is "animator" or "route" ? ParamSystem.KindOf(edited.Fights) : edited.Dress);
            else line.Set(name, value);

        var changes = new List<(SourceText File, string? Text)>();
        WriteAnimator(record.battleAnimator, "animator", line.OwnName);
        WriteAnimator(record.dormAnimator, "home", line.Figure + "_home");
        if (edited.IsRouteChanged)
        {
            var (shown, own) = (edited.CurrentRouteAM!.Name, FindFreeName("route", line.OwnName, edited.CurrentRouteAM.Name, RouteOf));
            changes.Add((SourceText.Open(RouteOf(own)) ?? SourceText.New(RouteOf(own)), RecordText.Write(edited.CurrentRouteAM, SourceText.Open(RouteOf(shown))!.Text)));
            line.Set("route", own);
        }
        if (edited.Loosened.Count > 0) changes.Add(Loosen(line, edited.Loosened));
        changes.Add(line.Change);
        // If the skin has another animator or route now, its previous files stay: the author may want them back later.
        return await SourceText.StoreAll([.. changes]);

        void WriteAnimator(AnimatorController? animator, string attribute, string name)
        {
            var motions = edited.ChangedMotions(animator).ToArray();
            if (motions.Length == 0) return;
            var shown = Path.GetFileNameWithoutExtension(animator!.Name);
            var own = FindFreeName(attribute, name, shown, AnimatorPage.PathOf);
            var page = shown == own ? AnimatorPage.Open(own)! : AnimatorPage.Like(shown, own);
            foreach (var motion in motions) page.Write(motion);
            changes.Add(page.Change);
            if (shown != own) line.Set(attribute, own);
        }

        // Returns the name for a file that only this skin uses. If anything else already uses a file with this name, a number is added to the name.
        string FindFreeName(string attribute, string name, string shown, Func<string, string> pathOf)
            => Enumerable.Range(1, int.MaxValue).Select(number => number == 1 ? name : $"{name}-{number}")
                .First(free => !line.IsShared(attribute, free) && (free == shown || SourceText.Open(pathOf(free)) is null));
    }

    /// <summary>Deletes an additional skin, with the files that only this skin uses. Returns false if nothing was changed.</summary>
    public static async Task<bool> Delete(KnownLook look)
    {
        if (CharacterLine.Find(look.Key, "") is not { IsFurther: true } line) return false;
        var (animator, route) = (line.Get("animator"), line.Get("route"));
        line.Remove();
        var changes = new List<(SourceText File, string? Text)> { line.Change };
        DropUnused(line, "animator", animator, changes);
        DropUnused(line, "route", route, changes);
        return await SourceText.StoreAll([.. changes]);
    }

    static string RouteOf(string name) => $"config/routes/{name}.json";

    /// <summary>Deletes a file that was made for this character, if nothing in the content uses it any more.</summary>
    static void DropUnused(CharacterLine line, string attribute, string? name, List<(SourceText File, string? Text)> changes)
    {
        if (name?.StartsWith(line.Figure, StringComparison.Ordinal) != true) return;
        var path = attribute == "route" ? RouteOf(name) : AnimatorPage.PathOf(name);
        if (!changes.Exists(change => change.File.Path == path) && SourceText.Open(path) is { } file && !PageUse.Has(attribute, name, changes)) changes.Add((file, null));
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
