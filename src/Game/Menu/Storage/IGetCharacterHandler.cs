namespace Kelto;

/// <summary>Hears which record was picked from a list.</summary>
public interface IGetCharacterHandler
{
    void GetCharacter(long id);
}
