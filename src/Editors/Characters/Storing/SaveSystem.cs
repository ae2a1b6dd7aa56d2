using System.Globalization;
using Kelto.AssetMenu;

namespace RTE.CharacterEditor;

/// <summary>
/// Saves the changes of a character to the files that the game reads: the list of characters, animators, route, and the softness of hair and clothes.
/// Files that other skins use stay unchanged: the skin gets files of its own.
/// </summary>
public static class SaveSystem
{
    const string Outdated = "這個角色在這裡打開之後，又在別的地方改過。\n兩邊都改過的地方，要用這裡的蓋過去嗎？";

    /// <summary>
    /// Saves everything or nothing. Returns false if nothing was saved; the author has then seen the reason. Another tool may have saved the same character since
    /// it was opened here: its changes stay. The author is asked before anything is replaced that both tools have changed.
    /// </summary>
    /// <param name="newKey">Key of a new skin, such as "C_01_00001_03", to which the changes are saved; null for the skin that is open.</param>
    public static async Task<bool> Save(ParamSystem edited, string? newKey = null)
    {
        if (edited.CurrentBaseAM is not { } record) return false;
        // Another tool can have deleted the skin of a weapon after the author selected it here.
        var weapons = WeaponFolder.FindAll();
        if (((string[])["left", "right"]).Select(edited.Said.GetValueOrDefault).FirstOrDefault(weapon => !string.IsNullOrEmpty(weapon) && !weapons.Contains(weapon)) is { } missing)
        {
            await Questions.Tell("沒有儲存", $"武器 {missing} 已經刪掉了，請先換一把。");
            return false;
        }
        // Bake all changed files first: another tool may have saved this character a moment ago. If it saves during the bake, repeat this, or its changes would get lost.
        (CharacterCompleteAssetMenu? Battle, CharacterCompleteAssetMenu? Home) saved;
        DateTime lastChange;
        do
        {
            lastChange = FindLastChange();
            await ContentSources.TakeUp();
            saved = await edited.ReadSaved();
        } while (FindLastChange() != lastChange);
        if ((CharacterLine.Find(edited.Look!.Key, edited.Dress) ?? (edited.Look.NewFigure is null ? null : CharacterLine.Begin(edited.Look))) is not { } line)
        {
            await Questions.Tell("沒有儲存", $"{edited.Look.Key} 已經刪掉了。");
            return false;
        }

        var before = edited.OpenedLine;
        var said = new Dictionary<string, string?>(edited.Said);
        var (inBattle, atHome) = (edited.ChangedMotions(record.battleAnimator).ToArray(), edited.ChangedMotions(record.dormAnimator).ToArray());
        if (inBattle.Length > 0 || edited.IsRouteChanged) KeepType("fights", "animator", "route");
        if (atHome.Length > 0) KeepType("personality", "home");
        var isReplaced = newKey is null && said.Any(value => line.GetOwn(value.Key) is var now && now != before?.GetOwn(value.Key) && now != value.Value);
        if (newKey is not null) line.CopyAs(newKey);
        foreach (var (name, value) in said)
            if (value is null) line.Reset(name, name is "animator" or "route" ? ParamSystem.KindOf(edited.Fights) : edited.Dress);
            else line.Set(name, value);

        var changes = new List<(SourceText File, string? Text)>();
        WriteAnimator(inBattle, record.battleAnimator, saved.Battle?.baseAssetMenu?.battleAnimator, "animator", line.OwnName);
        WriteAnimator(atHome, record.dormAnimator, saved.Home?.baseAssetMenu?.dormAnimator, "home", line.HomeName);
        if (edited.IsRouteChanged) WriteRoute(edited.CurrentRouteAM!);
        if (edited.Loosened.Count > 0) Loosen();
        changes.Add(line.Change);
        if (isReplaced && !await Questions.Ask("檔案改過了", Outdated, "蓋過去", "取消", losesWork: true)) return false;
        // If the skin has another animator or route now, its previous files stay: the author may want them back later.
        return await SourceText.StoreAll([.. changes]);

        // Keyframes and routes belong to a fighting type, and dormitory animations to a personality. If another tool has changed the type, the changes from here
        // only fit the type that the character had when it was opened.
        void KeepType(string type, params string[] files)
        {
            if (before is null || said.ContainsKey(type) || line.Get(type) == before.Get(type)) return;
            foreach (var name in files.Append(type)) said.TryAdd(name, before.Get(name));
        }

        void WriteAnimator(MotionKeys[] motions, AnimatorController? opened, AnimatorController? now, string attribute, string name)
        {
            if (motions.Length == 0) return;
            if (now is null || said.ContainsKey(attribute)) now = opened!;
            var shown = Path.GetFileNameWithoutExtension(now.Name);
            var own = FindFreeName(attribute, name, shown, AnimatorPage.PathOf);
            var page = shown == own ? AnimatorPage.Open(own)! : AnimatorPage.Like(shown, own);
            foreach (var motion in motions)
            {
                var state = now.Layers.SelectMany(static layer => layer.States).FirstOrDefault(state => state.Name == motion.Name) ?? motion.State;
                var merged = state == motion.State ? motion : new MotionKeys(state);
                if (merged != motion) isReplaced |= merged.Merge(motion);
                page.Write(merged);
            }
            changes.Add(page.Change);
            if (shown != own) line.Set(attribute, own);
        }

        void WriteRoute(CharacterRouteAssetMenu route)
        {
            if (!said.ContainsKey("route") && saved.Battle?.baseAssetMenu?.routeAssetMenu is { } now && edited.Opened.Battle?.baseAssetMenu?.routeAssetMenu is { } opened && now != opened)
            {
                var merged = RecordCopy.Of(now);
                isReplaced |= Member.Merge(merged, opened, route, RouteFields.Of(route).Select(static field => field.Member));
                route = merged;
            }
            var own = FindFreeName("route", line.OwnName, route.Name, RouteOf);
            changes.Add((SourceText.Open(RouteOf(own)) ?? SourceText.New(RouteOf(own)), RecordText.Write(route, SourceText.Open(RouteOf(route.Name))!.Text)));
            line.Set("route", own);
        }

        void Loosen()
        {
            var (entries, old) = (line.GetSoftness(), before?.GetSoftness());
            foreach (var (joint, softness) in edited.Loosened)
            {
                var entry = $"{joint} {softness.ToString("0.##", CultureInfo.InvariantCulture)}";
                isReplaced |= newKey is null && entries.GetValueOrDefault(joint) is var now && now != old?.GetValueOrDefault(joint) && now != entry;
                entries[joint] = entry;
            }
            line.SetSoftness(entries);
        }

        // Returns the name for a file that only this skin uses. If anything else already uses a file with this name, a number is added to the name.
        string FindFreeName(string attribute, string name, string shown, Func<string, string> pathOf)
            => FormerFiles.GetNames(name).First(free => !line.IsShared(attribute, free) && (free == shown || SourceText.Open(pathOf(free)) is null));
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

    /// <summary>Returns the time of the last change of any character, animator or route.</summary>
    static DateTime FindLastChange()
        => ((string[])["characters", "animators", "config/routes"]).Select(static folder => new DirectoryInfo(Path.Combine(ContentSources.Folder!, folder)))
            .SelectMany(static folder => folder.EnumerateFiles()).Max(static file => file.LastWriteTimeUtc);

    public static string RouteOf(string name) => $"config/routes/{name}.json";

    /// <summary>Deletes a file that was made for this character, if nothing in the content uses it any more.</summary>
    static void DropUnused(CharacterLine line, string attribute, string? name, List<(SourceText File, string? Text)> changes)
    {
        if (name?.StartsWith(line.Figure, StringComparison.Ordinal) != true) return;
        var path = attribute == "route" ? RouteOf(name) : AnimatorPage.PathOf(name);
        if (!changes.Exists(change => change.File.Path == path) && SourceText.Open(path) is { } file && !PageUse.Has(attribute, name, changes)) changes.Add((file, null));
    }
}
