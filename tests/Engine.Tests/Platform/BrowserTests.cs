/*
 * Checks that Browser.Open accepts web addresses, and that it returns false and leaves
 * Browser.Address null for a file URL, a program path, a bare command or empty text.
 */
namespace Engine.Tests;

public sealed class BrowserTests
{
    [Theory]
    [InlineData("https://example.com/news?id=3", true)]
    [InlineData("http://example.com", true)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("C:\\game.exe", false)]
    [InlineData("xdg-open", false)]
    [InlineData("", false)]
    public void OnlyWebPagesAreOpened(string address, bool isOpened)
    {
        using var world = new World();
        Assert.Equal(isOpened, Browser.Open(address));
        Assert.Equal(isOpened, Browser.Address is not null);
    }
}
