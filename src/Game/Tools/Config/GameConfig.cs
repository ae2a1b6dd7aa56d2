namespace Kelto;

/// <summary>Settings for formations, damage numbers and the UI.</summary>
public sealed class GameConfig : DataAsset
{
    public TriangleFormationConfig TriangleFormationConfig = new();
    public RectangleFormationConfig RectangleFormationConfig = new();
    public PentagonFormationConfig PentagonFormationConfig = new();
    public BattleConfig BattleConfig = new();
    public UIConfig UIConfig = new();
}
