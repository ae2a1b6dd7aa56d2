/*
 * Holds the sound of an animation event, which may be null.
 */
namespace Kelto;

public sealed class SoundKey : AnimatorStateKey
{
    [Authored] public AudioClip? sound;
}
