/*
 * Selects the animation that ExplorePlayer.PlayAnimation plays for a unit.
 */
namespace Kelto.MainScene;

public enum ExplorePlayerState { Stand, Walk }
