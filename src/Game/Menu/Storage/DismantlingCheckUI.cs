using Kelto.MainScene;

namespace Kelto;

/// <summary>Asks before things are taken apart.</summary>
[Unbuilt]
public sealed class DismantlingCheckUI : UIView<TopMainUIControl>;
