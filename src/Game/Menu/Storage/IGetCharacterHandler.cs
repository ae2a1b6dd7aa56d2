namespace Kelto;

/// <summary>Receives the ID of the unit, accessory or item that the player has selected in a list.</summary>
public interface IGetCharacterHandler
{
    void GetCharacter(long id);
}
