/*
 * Plays each key's sound, or nothing while there is no AudioController.
 */
namespace Kelto;

public sealed class SoundKeyBehaviour : UltraStateMachineBehaviour<SoundKey>
{
    public void InitKeyActions() => InitKeyActions(static key => AudioController.Instance?.PlaySE(key.sound));
}
