/*
 * Presets the upper limits for pentagons; both minimums start at 0.
 */
namespace Kelto;

public sealed class PentagonFormationConfig : FormationConfig
{
    public PentagonFormationConfig() => (MaxAngle, MaxSide) = (179, 100);
}
