namespace Kelto;

/// <summary>A card that can send the ID of its record to the components of another object.</summary>
public interface ICharacterSlotHandler
{
    void OnSelect(SceneObject receiver);
}
