namespace Kelto.DormScene;

/// <summary>Tells where the beauty of the room comes from.</summary>
public sealed class DormBeautyUIControl : UIControl<DormBeautyUI>
{
    [Authored] public DormBeautyUI dormBeautyUIView = null!;

    protected override DormBeautyUI View => dormBeautyUIView;
}
