namespace Kelto;

/// <summary>Card of a unit, an accessory or an item. <c>OnSelect</c> sends the ID of the unit, accessory or item to the components of another object.</summary>
public interface ICharacterSlotHandler
{
    void OnSelect(SceneObject receiver);
}
