using System.Diagnostics;
using Referee;

// Every stage is judged by a process of its own, as a game has one of everything.
var (times, only, team, names) = (20, 0, "", new List<string>());
for (var i = 0; i < args.Length; i++)
    if (args[i] == "--times") times = int.Parse(args[++i]);
    else if (args[i] == "--stage") only = int.Parse(args[++i]);
    else if (args[i] == "--team") team = args[++i];
    else names.Add(args[i]);

Loop.Reset();
GameLayers.Define();
Content.Open(Content.FindShippedFolder());
Court.Wait(PresetBatches.LoadAtLogin());
if (only != 0) return new Court(StagePreset.Instance.DictID[only], [.. team.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse)]).Judge(times) ? 0 : 1;

var stages = StagePreset.Instance.Datas.Where(stage => stage.BattlefieldID.Length > 0 && (names.Count == 0 || names.Exists(name => $"{stage.name} ".StartsWith($"{name} ")))).ToList();
if (stages.Count == 0)
{
    Console.Error.WriteLine($"No battle is called {string.Join(" or ", names)}. They are called like 1-2.");
    return 1;
}
var verdicts = stages.AsParallel().AsOrdered().WithDegreeOfParallelism(Environment.ProcessorCount).WithMergeOptions(ParallelMergeOptions.NotBuffered).Select(stage =>
{
    string[] order = [Environment.GetCommandLineArgs()[0], "--times", $"{times}", "--team", team, "--stage", $"{stage.ID}"];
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
