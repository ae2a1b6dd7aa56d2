/*
 * Makes each face key call ChangeFace on the given model when its time comes.
 */
namespace Kelto;

public sealed class FaceKeyBehaviour : UltraStateMachineBehaviour<FaceKey>
{
    public void InitKeyActions(CharacterModel model) => InitKeyActions(key => model.ChangeFace(key.faceExpression));
}
