namespace Kelto;

/// <summary>Which formations count, and how battles and the interface show things.</summary>
public sealed class GameConfig : DataAsset
{
    public TriangleFormationConfig TriangleFormationConfig = new();
    public RectangleFormationConfig RectangleFormationConfig = new();
    public PentagonFormationConfig PentagonFormationConfig = new();
    public BattleConfig BattleConfig = new();
    public UIConfig UIConfig = new();
}
