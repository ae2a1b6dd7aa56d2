/*
 * Decides which area class IFallArea.Create builds and where sectors open.
 */
namespace Kelto;

public enum FallAreaType
{
    SectorForward, SectorBackward, Circle, SectorFB,
}
