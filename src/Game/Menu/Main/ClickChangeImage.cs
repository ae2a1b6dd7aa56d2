namespace Kelto;

/// <summary>An image that changes to the next sprite of its list when the player taps it. Nothing in the game uses it.</summary>
public sealed class ClickChangeImage : Component
{
    [Authored] public Sprite[] spriteArray = [];
    [Authored] public Image image = null!;
    [Authored] public int nowImageId;

    public void ChangeImage()
    {
        nowImageId = (nowImageId + 1) % spriteArray.Length;
        image.Sprite = spriteArray[nowImageId];
    }

    protected override void OnStarted() => image.Sprite = spriteArray[nowImageId];
}
