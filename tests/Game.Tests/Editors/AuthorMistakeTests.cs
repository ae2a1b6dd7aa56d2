/*
 * Breaks a copy of the content in many places at once and checks that the baker reports each break
 * where an author would look for it. A static table pairs each replacement with the beginning of
 * the expected message and a text that it must contain. The test keeps the original text of the
 * listed files, writes the broken versions, and then alternates between baking and restoring the
 * files whose errors have appeared. It ends when the table is used up and one more bake of the
 * restored content reports nothing.
 */
using Kelto.Editors;

namespace Kelto.Tests;

/// <summary>Makes typical mistakes of content authors in a copy of the content. The baker must name the place of each.</summary>
public class AuthorMistakeTests
{
    /// <param name="Right">Text that the mistake replaces; null for the whole file.</param>
    /// <param name="Wrong">The mistake; null to delete the file.</param>
    /// <param name="Place">Beginning of the expected message: file and line, or file, row and column.</param>
    /// <param name="Named">Text that the message must contain.</param>
    sealed record Mistake(string File, string? Right, string? Wrong, string Place, string Named);

    /// <summary>
    /// Each file may appear only once, because the test uses its path as a dictionary key and
    /// restores whole files. A Place that ends with an open parenthesis accepts any line number. A
    /// deleted file has no line to point to, so its error is expected elsewhere: the loss of
    /// puppets/heroine.xml at ultimates/foe.cut, that of tables/Subtype.json in tables/columns.txt.
    /// </summary>
    static readonly Mistake[] mistakes =
    [
        new("models/court/pine.xml", "page=\"pine-trunk\"", "page=\"pine\"", "models/court/pine.xml(3)", "pine > pine"),
        new("models/creek/azalea.xml", "repeat=\"7\"", "repeat=\"9000000\"", "models/creek/azalea.xml(4)", "9000000"),
        new("models/furniture/F_013_07041_01.xml", "LieRead", "LieRaed", "models/furniture/F_013_07041_01.xml(3)", "LieRaed"),
        new("templates/mail/MailBox.xml", "template=\"PaperHills\"", "template=\"MailBox\"", "templates/mail/MailBox.xml(", "contains itself"),
        new("portraits/geng-zhuying_guard.xml", "like=\"geng-zhuying\"", "like=\"geng-zhuying_guard\"", "portraits/geng-zhuying_guard.xml(1)", "includes itself"),
        new("animators/DormGentle.xml", "like=\"Dorm\"", "like=\"DormGentle\"", "animators/DormGentle.xml(1)", "includes itself"),
        new("animators/DormEnergy.xml", "like=\"Dorm\"", "like=\"Drom\"", "animators/DormEnergy.xml(1)", "Drom"),
        new("animators/Spa.xml", "FromAny state=\"Nod\"", "FromAny state=\"Nood\"", "animators/Spa.xml(8)", "Nood"),
        new("animators/geng-zhuying.clips", "Hips ", "Hisp ", "animators/geng-zhuying.clips(3)", "Hisp"),
        new("characters/heroines.xml", "number=\"2\"", "number=\"1\"", "characters/heroines.xml(8)", "same number"),
        new("characters/foes.xml", "figure=\"suobei-huan\"", "figure=\"suobei-huan\" animator=\"badgr\"", "characters/foes.xml(6)", "badgr"),
        new("story/names.txt", "lamp_old", "lamp_odl", "story/names.txt(", "lamp_odl"),
        new("story/3001.txt", "蓑背獾：", "蓑背獾（微笑）：", "story/3001.txt(28)", "蓑背獾"),
        new("look.xml", "#f9f2e2", "#f9f2e", "look.xml(3)", "#f9f2e"),
        new("labels.txt", "sprites/battle ", "sprites/batle ", "labels.txt(", "sprites/batle"),
        new("materials/lake.txt", "shader Lake", "shader Laek", "materials/lake.txt(2)", "Laek"),
        new("materials/landing_circle.txt", "#7FB4FFB0", "#7FB4FGB0", "materials/landing_circle.txt(4)", "#7FB4FGB0"),
        new("materials/landing_sector.txt", "_EdgeColor", "_EdgColor", "materials/landing_sector.txt(4)", "_EdgColor"),
        new("templates/arenas/arena_creek.xml", "name=\"Heroines\">", "name=\"Heroines\"><Object/></Object><Object name=\"Others\">", "templates/arenas/arena_creek.xml(37)", "needs 5"),
        new("puppets/heroine.xml", null, null, "ultimates/foe.cut(0)", "puppets/heroine.xml"),
        new("config/StateLooks.json", "StatePoison", "StatePosion", "config/StateLooks.json(3)", "StatePosion"),
        new("config/GameConfig.json", "\"MinAngle\": 45", "\"MinAngle\": \"wide\"", "config/GameConfig.json(3)", "wide"),
        new("config/routes/HeavyWeapon.json", "\"weaponLength\": 0.5", "\"weaponLength\": \"long\"", "config/routes/HeavyWeapon.json(4)", "long"),
        new("tables/Battlefield.json", "arena_creek", "arena_crek", "tables/Battlefield.json, row 1 (ID 1021), column prefabPath", "arena_crek"),
        new("tables/Enemy.json", "C_02_00001_01", "C_02_0001_01", "tables/Enemy.json, row 1 (ID 1), column prefab", "C_02_0001_01"),
        new("tables/ActiveSkill.json", "skill_strike", "skill_stirke", "tables/ActiveSkill.json, row 1 (ID 1001), column icon", "skill_stirke"),
        new("tables/Plot.json", "\"plotChild\": [101]", "\"plotChild\": [9999]", "tables/Plot.json, row 1 (ID 101), column plotChild", "TalkPlot_9999"),
        new("tables/Stage.json", "\"DropsID\"", "\"DropID\"", "tables/Stage.json, row 2 (ID 102), column DropID", "DropsID"),
        new("tables/Subscription.json", "<color=", "<colr=", "tables/Subscription.json, row 1 (ID 10001), column rewardText", "<colr="),
        new("tables/Utility.json", "\"STATUS_CONVERT\", \"arg_1\": \"ATK\"", "\"STATUS_CONVERT\", \"arg_1\": \"WEIGHT\"", "tables/Utility.json, row 273 (ID 10301), column arg_1", "WEIGHT"),
        new("tables/Quest.json", "\"name\": ", "\"name\": \"晚安\", \"name\": ", "tables/Quest.json(3)", "name"),
        new("tables/Items.json", null, "", "tables/Items.json(1)", "empty"),
        new("tables/Subtype.json", null, null, "tables/columns.txt(", "Subtype"),
        new("tables/columns.txt", "  coin ore: 1..", "  coin ore 1..", "tables/columns.txt(", "colon"),
    ];

    [Fact]
    public void EachMistakeIsReportedWithItsPlace()
    {
        // Disposal runs in reverse order, so the workbench is disposed while the world still
        // exists.
        using var world = new World();
        using var bench = Workbench.CreateComplete(nameof(AuthorMistakeTests));
        // Read everything before the first change. These texts are the base of the replacements
        // and also what is written back later, even for files that are deleted in between.
        var original = mistakes.ToDictionary(static mistake => mistake.File, mistake => bench.Read(mistake.File));
        foreach (var (file, right, wrong, _, _) in mistakes)
        {
            // A null Wrong deletes the file, and a null Right replaces its whole text, as for
            // tables/Items.json, which becomes empty. Otherwise one occurrence changes: in
            // look.xml, #f9f2e2 loses its last digit.
            if (wrong is null) bench.Delete(file);
            else bench.Write(file, right is null ? wrong : ReplaceFirst(original[file], right, wrong));
        }
        // An error can hide others. So correct the reported mistakes and bake again, as an author does.
        var left = mistakes.ToList();
        while (left.Count > 0)
        {
            var errors = ContentSources.BakeNow();
            var found = left.FindAll(mistake => errors.Exists(error => error.StartsWith($"content/{mistake.Place}") && error.Contains(mistake.Named)));
            // Each pass must remove at least one mistake, so the loop cannot run forever. The
            // message lists both sides, which shows whether an error is absent or only worded
            // differently.
            Assert.True(found.Count > 0, $"Not reported:\n{string.Join('\n', left)}\nReported:\n{string.Join('\n', errors)}");
            foreach (var mistake in found) bench.Write(mistake.File, original[mistake.File]);
            left.RemoveAll(found.Contains);
        }
        // The loop ignores errors that match no entry. This last bake catches them, and also any
        // error that remains after its file was restored.
        Assert.Empty(ContentSources.BakeNow());
    }

    static string ReplaceFirst(string text, string right, string wrong)
    {
        // If the content has changed and the text is gone, fail here with a clear message.
        // Otherwise the file would stay correct and the baker would seem to have missed a mistake.
        var at = text.IndexOf(right, StringComparison.Ordinal);
        Assert.True(at >= 0, $"The content no longer contains {right}.");
        return text[..at] + wrong + text[(at + right.Length)..];
    }
}
