namespace Kelto;

/// <summary>Tells others of its record.</summary>
public interface ICharacterSlotHandler
{
    void OnSelect(SceneObject receiver);
}
