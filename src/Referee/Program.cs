using System.Diagnostics;
using Referee;

// Every stage is judged by a process of its own, as a game has one of everything.
var times = Array.IndexOf(args, "--times") is >= 0 and var option ? int.Parse(args[option + 1]) : 20;
var names = args.Where((arg, index) => !arg.StartsWith("--") && (index == 0 || args[index - 1] is not ("--times" or "--stage"))).ToArray();

Loop.Reset();
GameLayers.Define();
Content.Open(Content.FindShippedFolder());
Court.Wait(PresetBatches.LoadAtLogin());
if (Array.IndexOf(args, "--stage") is >= 0 and var single) return new Court(StagePreset.Instance.DictID[int.Parse(args[single + 1])]).Judge(times) ? 0 : 1;

var stages = StagePreset.Instance.Datas.Where(stage => stage.BattlefieldID.Length > 0 && (names.Length == 0 || names.Any(name => $"{stage.name} ".StartsWith($"{name} ")))).ToList();
var verdicts = stages.AsParallel().AsOrdered().WithDegreeOfParallelism(Environment.ProcessorCount).WithMergeOptions(ParallelMergeOptions.NotBuffered).Select(stage =>
{
    using var judge = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, [Environment.GetCommandLineArgs()[0], "--times", $"{times}", "--stage", $"{stage.ID}"]) { RedirectStandardOutput = true })!;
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
