/*
 * Measures the animation alone, without rendering. The setup builds two clips from text, a
 * controller with one state for each, and ten characters that share this controller. The benchmark
 * then triggers the states in turn, advances the animators by a thirtieth of a second and reads
 * the joints' world transforms.
 */
using BenchmarkDotNet.Attributes;

/// <summary>One frame of 10 characters with 20 joints each. The limit is 1 ms without memory allocation.</summary>
public class AnimationBenchmarks
{
    readonly List<Animator> animators = [];
    readonly List<Transform> joints = [];
    int frame;

    [GlobalSetup]
    public void CreateCharacters()
    {
        Loop.Reset();
        var reader = new ClipReader();
        foreach (var name in (string[])["run", "turn"])
        {
            reader.Read($"clip {name} 1 loop", "benchmark");
            // Writes five keys at 0.0 to 0.8 seconds. Each key moves J0, swings J0 to J20 and aims
            // J21, so all 22 joints are animated.
            var text = $"clip {name} 1 loop\n" + string.Join('\n', Enumerable.Range(0, 5).Select(key =>
                $"{key * 0.2f:0.0} J0 move 0 {key} 0\n" + string.Join('\n', Enumerable.Range(0, 21).Select(joint => $"J{joint} swing {key * joint} 10 {joint}")) + "\nJ21 aim 30 20 10"));
            reader.Read(text, "benchmark");
        }
        var clips = reader.Clips;
        var controller = new AnimatorController("benchmark", new AnimatorLayer("Base Layer",
            new AnimatorState("Run", clips[0]) { Fade = 0.3f }, new AnimatorState("Turn", clips[1]) { Fade = 0.3f }));
        for (var i = 0; i < 10; i++)
        {
            var character = new SceneObject("figure");
            for (var (joint, parent) = (0, character); joint < 22; joint++)
            {
                // Every fifth joint starts a new chain at the character: J0 to J4 hang below each
                // other, and J5 begins the next chain.
                parent = new SceneObject($"J{joint}", joint % 5 == 0 ? character : parent);
                joints.Add(parent.Transform);
            }
            var animator = character.Add<Animator>();
            animator.Controller = controller;
            animators.Add(animator);
        }
    }

    /// <summary>A cross-fade starts every 30 frames and takes 9 frames.</summary>
    [Benchmark]
    public void TenCharacters()
    {
        // The counter rises before the second division: the first call gives 1 / 30 = 0 and
        // triggers Run, the 31st gives 31 / 30 = 1 and triggers Turn.
        if (frame++ % 30 == 0)
            foreach (var animator in animators) animator.SetTrigger(frame / 30 % 2 == 0 ? "Run" : "Turn");
        foreach (var animator in animators) animator.Advance(1 / 30f);
        // The value is dropped. The read is there so that working out the world transform is part
        // of the measured time.
        foreach (var joint in joints) _ = joint.World;
    }
}
