/*
 * Simulates battles for the chosen stages and prints a report for each. Without --stage, it
 * selects stages by name and starts itself again for each one with --stage; such a child process
 * plays the battles through StageReport. The exit code is 0 if every stage succeeded, and 1 if one
 * failed or the input was refused.
 */
using System.Diagnostics;
using Referee;

// Each stage runs in its own process, because the game uses static state.
var (times, stageID, team, isComparing, names) = (20, 0, "", false, new List<string>());
for (var i = 0; i < args.Length; i++)
    if (args[i] == "--times") times = int.Parse(args[++i]);
    else if (args[i] == "--stage") stageID = int.Parse(args[++i]);
    else if (args[i] == "--team") team = args[++i];
    else if (args[i] == "--companions") isComparing = true;
    else names.Add(args[i]);

Loop.Reset();
GameLayers.Define();
Content.Open(Content.FindShippedFolder());
StageSimulation.Wait(Task.WhenAll(PresetBatches.LoadAtLogin(), ConfigTools.LoadGameConfig(), ConfigTools.LoadBattleRouteConfig()));

// A part that is not a number becomes 0 and must then pass the ID check like the others. An empty
// list passes all checks and leaves the choice of team to StageReport.
var members = team.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(static id => int.TryParse(id, out var number) ? number : 0).ToArray();
if (members.Length > Team.MAX_MEMBER_COUNT || members.Distinct().Count() < members.Length || !members.All(SabrelPreset.Instance.DictID.ContainsKey))
{
    var companions = string.Join(", ", SabrelPreset.Instance.Datas.Select(static row => $"{row.ID} {row.name}"));
    return Fail($"\"{team}\" is not a valid team. Choose up to {Team.MAX_MEMBER_COUNT} different companions: {companions}.");
}
if (stageID != 0) return new StageReport(StagePreset.Instance.DictID[stageID], members, times).Report(isComparing) ? 0 : 1;

// The added spaces make a name match only up to a word boundary: 1-2 finds "1-2" but not "1-20".
var stages = StagePreset.Instance.Datas.Where(stage => stage.BattlefieldID.Length > 0 && (names.Count == 0 || names.Exists(name => $"{stage.name} ".StartsWith($"{name} ")))).ToList();
if (stages.Count == 0) return Fail($"There is no stage {string.Join(" or ", names)}. Write its number, such as 1-2.");

// The query is lazy, so the processes start when the loop below reads it. Reports come in stage
// order, each as soon as its turn allows.
var reports = stages.AsParallel().AsOrdered().WithDegreeOfParallelism(Environment.ProcessorCount).WithMergeOptions(ParallelMergeOptions.NotBuffered).Select(stage =>
{
    string[] arguments = [Environment.GetCommandLineArgs()[0], "--times", $"{times}", "--team", team, "--stage", $"{stage.ID}", .. isComparing ? ["--companions"] : (string[])[]];
    using var process = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, arguments) { RedirectStandardOutput = true })!;
    // Reading comes before waiting, because a child that fills the pipe would otherwise block and
    // never exit.
    var text = process.StandardOutput.ReadToEnd();
    process.WaitForExit();
    return (Text: text, HasSucceeded: process.ExitCode == 0);
});
var hasSucceeded = true;
foreach (var report in reports)
{
    Console.Write(report.Text);
    hasSucceeded &= report.HasSucceeded;
}
return hasSucceeded ? 0 : 1;

static int Fail(string reason)
{
    Console.Error.WriteLine(reason);
    return 1;
}
