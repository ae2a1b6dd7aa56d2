namespace Kelto;

/// <summary>A picture that changes to the next one when it is tapped.</summary>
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
