namespace Kelto;

/// <summary>Card of a unit, an accessory or an item. It can send the ID of its record to the components of another object.</summary>
public interface ICharacterSlotHandler
{
    void OnSelect(SceneObject receiver);
}
