/*
 * Checks extension methods for animators and numbers, with a new World for each test case.
 */
namespace Kelto.Tests;

public sealed class ExtensionMethodsTests : IDisposable
{
    readonly World world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void CrossFadeRestartsCurrentStateOnlyOnRequest()
    {
        var animator = new SceneObject("unit").Add<Animator>();
        animator.Controller = new AnimatorController("unit", new AnimatorLayer("Base Layer", new AnimatorState("Stand"), new AnimatorState("Attack")));
        animator.PlayImmediately("Attack", 0.5f);

        // The last argument decides whether a state that is already playing starts again; false
        // leaves it at 0.5.
        animator.CrossFade("Attack", 0, 0, 0, false);
        Assert.Equal(("Attack", 0.5f), (animator.State().Name, animator.State().NormalizedTime));
        animator.CrossFade("Attack", 0, 0, 0, true);
        Assert.Equal(0, animator.State().NormalizedTime);
        // A change to another state needs no such request, and the fourth argument sets where it
        // starts.
        animator.CrossFade("Stand", 0, 0, 0.25f, false);
        Assert.Equal(("Stand", 0.25f), (animator.State().Name, animator.State().NormalizedTime));
    }

    /// <summary>
    /// 2.5 becomes 2 because halves go to the even number, and 256 wraps to 0 instead of stopping
    /// at 255.
    /// </summary>
    [Theory]
    [InlineData(2.5f, 2)]
    [InlineData(254.6f, 255)]
    [InlineData(256, 0)]
    public void RoundToByteKeepsLowestBits(float value, byte expected) => Assert.Equal(expected, value.RoundToByte());
}
