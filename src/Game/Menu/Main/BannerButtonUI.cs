namespace Kelto.MainScene;

/// <summary>The banners of the main screen.</summary>
public sealed class BannerButtonUI : UIView<BannerButtonUIControl>;
