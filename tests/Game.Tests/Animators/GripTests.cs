/*
 * Fades from the end of each animation that holds the weapon to every animation, and measures in
 * each frame where the left grip lies relative to the right one. The animator is advanced directly
 * after loading, without stepping the world. Faults are collected over all pairs, so that one
 * failure reports up to 20 of them.
 */
using System.Numerics;

namespace Kelto.Tests;

public class GripTests
{
    const float Frame = 1 / 60f;

    /// <summary>Whatever follows whatever else, a hand that holds a weapon stays on it.</summary>
    [Theory]
    [InlineData("PoleWeapon", -0.8f, 0.5f)]
    [InlineData("HeavyWeapon", -0.2f, 0.1f)]
    public void BothHandsStayOnTheShaft(string name, float from, float until)
    {
        using var world = new World();
        Content.Open(Content.FindShippedFolder());
        var figure = new SceneObject("figure");
        AnimatorController? controller = null;
        world.Run(async () =>
        {
            controller = await Assets.Load<AnimatorController>(name + ".controller");
            figure = (await Assets.Load<SceneObject>("geng-zhuying.prefab"))!.Copy(figure);
        });
        var animator = figure.GetBelow<Animator>()!;
        animator.Controller = controller;
        var (held, hand) = (Find(figure.Transform, "pos_Weapon_R")!, Find(figure.Transform, "pos_Weapon_L")!);

        var faults = new List<string>();
        var states = controller!.Layers[0].States.Where(state => state.Motions.Length > 0).ToArray();
        foreach (var before in states)
            foreach (var state in states)
            {
                if (!Holds(before, before.Motions[0].Clip.Length)) continue;
                // A state that follows itself is checked over its whole clip, any other pair only
                // during the fade.
                var end = before == state ? state.Motions[0].Clip.Length : state.Fade;
                animator.Play(before.Name, 1);
                // Applies the end pose without letting time pass, so that the fade starts from it.
                animator.Advance(0);
                animator.CrossFade(state.Name, state.Fade);
                for (var time = Frame; time <= end && Holds(state, time); time += Frame)
                {
                    animator.Advance(Frame);
                    var place = held.ToLocal(hand.Position);
                    // The shaft is the local Z axis of the right grip. X and Y give the distance
                    // from it, and Z the place along it: (0.03, 0.04, 0.2) is 0.05 off, a fault.
                    var off = new Vector2(place.X, place.Y).Length();
                    if (off > 0.01f || place.Z < from || place.Z > until) faults.Add($"{before.Name} > {state.Name} {time:0.00}: {off:0.000} off at {place.Z:0.00}");
                }
            }
        Assert.True(faults.Count == 0, $"{faults.Count}\n{string.Join('\n', faults.Take(20))}");
    }

    /// <summary>
    /// A clip without a grip track does not hold the weapon. With one, only a Y of exactly 0 counts
    /// as holding.
    /// </summary>
    static bool Holds(AnimatorState state, float time)
        => Array.Find(state.Motions[0].Clip.Tracks, track => track.Kind == TrackKind.Grip) is { } grip && grip.Curve.At(time).Y == 0;

    static Transform? Find(Transform below, string name) => below.Children.Select(part => part.Name == name ? part : Find(part, name)).FirstOrDefault(found => found is not null);
}
