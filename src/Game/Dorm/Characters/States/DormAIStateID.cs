/*
 * Names the states that ChangeAIState selects and CurrentAIStateID reports.
 */
namespace Kelto.DormScene;

public enum DormAIStateID { Idle, Move, LookAt, Interact, InteractLeave, BeGrabbed, Falling, Present }
