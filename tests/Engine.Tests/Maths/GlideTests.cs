/*
 * Sends a damped value towards 10 and, after half a second, back to 0, and expects the same way at
 * 20 and 144 frames per second, without a jerk.
 */
namespace Engine.Tests;

public class GlideTests
{
    [Theory]
    [InlineData(20)]
    [InlineData(144)]
    public void ItIsAsFarAtAnyFrameRateAndNeverJerks(int frames)
    {
        var (glide, before, speed) = (new DampedValue(), Vector4.Zero, 0f);
        for (var frame = 0; frame < frames; frame++)
        {
            // On half of its way it is sent back.
            glide.Advance(frame < frames / 2 ? new Vector4(10, 0, 0, 0) : Vector4.Zero, 5, 1f / frames);
            if (frame == frames / 2 - 1) Assert.Equal(7.13f, glide.Value.X, 0.01f);
            var now = (glide.Value.X - before.X) * frames;
            // The speed may change by 15 per frame at 20 frames, but only by about 2 at 144.
            Assert.True(MathF.Abs(now - speed) <= 300f / frames, $"{speed} became {now} in frame {frame}");
            (before, speed) = (glide.Value, now);
        }
        Assert.Equal(2.47f, glide.Value.X, 0.01f);
    }
}
