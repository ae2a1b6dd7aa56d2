/*
 * Advances a damped value through one second at two frame rates, with the target at 10 for the
 * first half and at 0 for the second, and expects the same values and a gradual change of speed.
 */
namespace Engine.Tests;

public class DampedValueTests
{
    [Theory]
    [InlineData(20)]
    [InlineData(144)]
    public void ValueIsTheSameAtAnyFrameRateAndMovesSmoothly(int frameRate)
    {
        var (damped, previous, speed) = (new DampedValue(), Vector4.Zero, 0f);
        for (var frame = 0; frame < frameRate; frame++)
        {
            // The target changes back halfway.
            damped.Advance(frame < frameRate / 2 ? new Vector4(10, 0, 0, 0) : Vector4.Zero, 5, 1f / frameRate);
            // The formula 10 * (1 - (1 + 5t) * e^(-5t)) gives 7.13 at t = 0.5.
            if (frame == frameRate / 2 - 1) Assert.Equal(7.13f, damped.Value.X, 0.01f);
            var newSpeed = (damped.Value.X - previous.X) * frameRate;
            Assert.True(MathF.Abs(newSpeed - speed) <= 300f / frameRate, $"{speed} became {newSpeed} in frame {frame}");
            (previous, speed) = (damped.Value, newSpeed);
        }
        Assert.Equal(2.47f, damped.Value.X, 0.01f);
    }
}
