using System.Diagnostics;
using Referee;

// Each stage runs in its own process, because the game uses static state.
var (times, only, team, isComparing, names) = (20, 0, "", false, new List<string>());
for (var i = 0; i < args.Length; i++)
    if (args[i] == "--times") times = int.Parse(args[++i]);
    else if (args[i] == "--stage") only = int.Parse(args[++i]);
    else if (args[i] == "--team") team = args[++i];
    else if (args[i] == "--companions") isComparing = true;
    else names.Add(args[i]);

Loop.Reset();
GameLayers.Define();
Content.Open(Content.FindShippedFolder());
Court.Wait(Task.WhenAll(PresetBatches.LoadAtLogin(), ConfigTools.LoadGameConfig(), ConfigTools.LoadBattleRouteConfig()));

var members = team.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(static id => int.TryParse(id, out var known) ? known : 0).ToArray();
if (members.Length > Team.MAX_MEMBER_COUNT || members.Distinct().Count() < members.Length || !members.All(SabrelPreset.Instance.DictID.ContainsKey))
    return Refuse($"\"{team}\" is not a valid team. Choose up to {Team.MAX_MEMBER_COUNT} different companions: {string.Join(", ", SabrelPreset.Instance.Datas.Select(static row => $"{row.ID} {row.name}"))}.");
if (only != 0) return new Trial(StagePreset.Instance.DictID[only], members, times).Hold(isComparing) ? 0 : 1;

var stages = StagePreset.Instance.Datas.Where(stage => stage.BattlefieldID.Length > 0 && (names.Count == 0 || names.Exists(name => $"{stage.name} ".StartsWith($"{name} ")))).ToList();
if (stages.Count == 0) return Refuse($"There is no stage {string.Join(" or ", names)}. Write its number, such as 1-2.");

var verdicts = stages.AsParallel().AsOrdered().WithDegreeOfParallelism(Environment.ProcessorCount).WithMergeOptions(ParallelMergeOptions.NotBuffered).Select(stage =>
{
    string[] order = [Environment.GetCommandLineArgs()[0], "--times", $"{times}", "--team", team, "--stage", $"{stage.ID}", .. isComparing ? ["--companions"] : (string[])[]];
    using var judge = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, order) { RedirectStandardOutput = true })!;
    var text = judge.StandardOutput.ReadToEnd();
    judge.WaitForExit();
    return (Text: text, IsSound: judge.ExitCode == 0);
});
var isSound = true;
foreach (var verdict in verdicts)
{
    Console.Write(verdict.Text);
    isSound &= verdict.IsSound;
}
return isSound ? 0 : 1;

static int Refuse(string reason)
{
    Console.Error.WriteLine(reason);
    return 1;
}
