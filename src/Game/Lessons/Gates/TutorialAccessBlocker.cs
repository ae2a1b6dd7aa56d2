namespace Kelto;

/// <summary>Covers the button of a locked function and receives its taps. The button is grey until the function is unlocked.</summary>
public sealed class TutorialAccessBlocker : Component
{
    /// <summary>Size relative to the button. The blocker is larger, so that it also covers the edge of the button.</summary>
    const float Size = 1.1f;

    static readonly Color locked = new(0.5f, 0.5f, 0.5f);

    readonly List<(Graphic Graphic, Material? Material, Color Color)> before = [];

    /// <summary>Image of the covered button.</summary>
    public Image m_image { get; private set; } = null!;

    public bool IsOriginalButtonExist() => m_image.Exists();

    public void Init(Image i_image, List<Graphic> i_uiObjs, Material i_greyScaleMat, Action i_onBlocked)
    {
        m_image = i_image;
        foreach (var graphic in i_uiObjs.Append(i_image))
        {
            before.Add((graphic, graphic.Material, graphic.Color));
            if (graphic is Text) graphic.Color = locked with { A = graphic.Color.A };
            else (graphic.Material, graphic.Color) = (i_greyScaleMat, new Color(0, 0, 1, graphic.Color.A));
        }
        Object.Rect.Fill();
        Transform.LocalScale = new Vector3(Size, Size, 1);
        Object.Add<Image>().Color = default;
        Object.Add<Button>().Clicked = i_onBlocked;
    }

    public void RemoveBlocker()
    {
        foreach (var (graphic, material, color) in before.Where(static entry => entry.Graphic.Exists()))
            (graphic.Material, graphic.Color) = (material, color);
        Object.Destroy();
    }
}
