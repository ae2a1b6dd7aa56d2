namespace Kelto.DormScene;

/// <summary>Screen that explains the beauty value of the room.</summary>
public sealed class DormBeautyUIControl : UIControl<DormBeautyUI>
{
    [Authored] public DormBeautyUI dormBeautyUIView = null!;

    protected override DormBeautyUI View => dormBeautyUIView;
}
