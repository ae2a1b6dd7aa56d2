namespace Engine.Tests;

public class MipmapTests
{
    [Fact]
    public void MipmapPixelIsAverageOfFourPixels()
    {
        // Three columns and two rows. The last column has no neighbor and is ignored.
        byte[] pixels = [255, 0, 10, 255, 255, 100, 20, 255, 9, 9, 9, 9, 255, 200, 30, 255, 255, 100, 40, 0, 9, 9, 9, 9];
        Assert.Equal([[255, 100, 25, 191]], Mipmaps.Make(pixels, 3, 2));
        Assert.Equal([2, 1], Mipmaps.Make(new byte[4 * 5], 1, 5).Select(static picture => picture.Length / 4));
    }
}
