/*
 * Plays animations on one figure and checks in each frame that the hands stay on the weapon and
 * the feet above the ground. Both tests get the figure and its playable states from Load, which
 * needs an existing World, and then advance the animator themselves in steps of 1/60 second. They
 * collect faults as text and pass them to AssertNone at the end, so one run shows problems from
 * many animations.
 */
using System.Numerics;

namespace Kelto.Tests;

public class PostureTests
{
    const float Frame = 1 / 60f;

    /// <summary>After any other animation, the hands that hold a weapon must stay on it.</summary>
    [Theory]
    [InlineData("PoleWeapon", -0.8f, 0.5f)]
    [InlineData("HeavyWeapon", -0.2f, 0.1f)]
    public void HandsStayOnPoleWeapon(string controller, float from, float until)
    {
        using var world = new World();
        var (animator, states) = Load(world, controller);
        var (held, hand) = (Find(animator.Transform, "pos_Weapon_R")!, Find(animator.Transform, "pos_Weapon_L")!);

        var faults = new List<string>();
        // A state that has let go of the weapon by its end is no valid start, because the hand
        // would first have to return.
        foreach (var before in states.Where(state => Holds(state, state.Motions[0].Clip.Length)))
            foreach (var state in states)
            {
                // Only a state that follows itself is checked to the end of its clip; other pairs
                // are checked during the fade.
                var end = before == state ? state.Motions[0].Clip.Length : state.Fade;
                animator.Play(before.Name, 1);
                animator.Advance(0);
                animator.CrossFade(state.Name, state.Fade);
                // The check ends early when the new state releases the grip, since the hand may
                // then leave the weapon.
                for (var time = Frame; time <= end && Holds(state, time); time += Frame)
                {
                    animator.Advance(Frame);
                    // In the space of the right grip the weapon runs along Z, so X and Y show how
                    // far the left hand is off it, and Z must stay between the given limits.
                    var place = held.ToLocal(hand.Position);
                    var off = new Vector2(place.X, place.Y).Length();
                    if (off > 0.01f || place.Z < from || place.Z > until)
                        faults.Add($"{before.Name} > {state.Name} {time:0.00}: {off:0.000} off at {place.Z:0.00}");
                }
            }
        AssertNone(faults);
    }

    /// <summary>Animations that run up a wall are left out, because there is no wall in this test.</summary>
    [Theory]
    [InlineData("PoleWeapon")]
    [InlineData("HeavyWeapon")]
    [InlineData("ShortWeapon")]
    [InlineData("SmallArms")]
    [InlineData("ThrowWeapon")]
    [InlineData("yin-baishuo")]
    [InlineData("lu-yanjin")]
    [InlineData("tan-qinghe")]
    [InlineData("luo-shatang")]
    [InlineData("luo-hanting")]
    [InlineData("DormGentle")]
    [InlineData("DormEnergy")]
    [InlineData("DormNatural")]
    [InlineData("DormIndifferent")]
    [InlineData("DormArrogant")]
    [InlineData("ye-su_home")]
    [InlineData("wen-lan_home")]
    [InlineData("bo-jiuxi_home")]
    public void FeetStayAboveGround(string controller)
    {
        using var world = new World();
        var (animator, states) = Load(world, controller);
        Transform[] feet = [Find(animator.Transform, "Foot_L")!, Find(animator.Transform, "Foot_R")!];
        // Two points under each foot, in its local space, one behind and one in front. A tilted
        // foot can sink at either end, so both are needed.
        Vector3[] sole = [new(0, -0.085f, -0.035f), new(0, -0.085f, 0.125f)];

        var faults = new List<string>();
        foreach (var state in states.Where(state => state.Name is not ("CloseAtk02_01" or "CloseAtk02_02")))
        {
            animator.Play(state.Name);
            for (var time = 0f; time < state.Motions[0].Clip.Length; time += Frame)
            {
                // The pose is advanced before it is measured, so the first sample is one frame
                // into the clip.
                animator.Advance(Frame);
                var lowest = feet.Min(foot => sole.Min(point => foot.ToWorld(point).Y));
                // The ground is at height 0, with a tolerance of 0.03: a sole at -0.02 passes, one
                // at -0.04 is a fault.
                if (lowest < -0.03f) faults.Add($"{state.Name} {time:0.00}: {lowest:0.000}");
            }
        }
        AssertNone(faults);
    }

    static (Animator Animator, AnimatorState[] States) Load(World world, string name)
    {
        Content.Open(Content.FindShippedFolder());
        Animator? animator = null;
        world.Run(async () =>
        {
            animator = (await Assets.Load<SceneObject>("geng-zhuying.prefab"))!.Copy(new SceneObject("place")).GetBelow<Animator>()!;
            animator.Controller = await Assets.Load<AnimatorController>(name + ".controller");
        });
        // States without motions are left out, because the callers read Motions[0].
        return (animator!, [.. animator!.Controller!.Layers[0].States.Where(state => state.Motions.Length > 0)]);
    }

    static bool Holds(AnimatorState state, float time)
        => Array.Find(state.Motions[0].Clip.Tracks, track => track.Kind == TrackKind.Grip) is { } grip && grip.Curve.At(time).Y == 0;

    /// <summary>
    /// Searches depth first and returns the first match, or null. The starting transform itself is
    /// not compared.
    /// </summary>
    static Transform? Find(Transform below, string name)
        => below.Children.Select(part => part.Name == name ? part : Find(part, name)).FirstOrDefault(found => found is not null);

    /// <summary>
    /// The message gives the total but lists only the first 20 faults, to keep it readable.
    /// </summary>
    static void AssertNone(List<string> faults) => Assert.True(faults.Count == 0, $"{faults.Count} faults\n{string.Join('\n', faults.Take(20))}");
}
