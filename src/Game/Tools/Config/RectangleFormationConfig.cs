/*
 * Raises only the upper limits for rectangular formations; both minimums stay inherited.
 */
namespace Kelto;

public sealed class RectangleFormationConfig : FormationConfig
{
    public RectangleFormationConfig() => (MaxAngle, MaxSide) = (179, 100);
}
