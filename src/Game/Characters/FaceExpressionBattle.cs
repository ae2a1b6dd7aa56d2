namespace Kelto;

/// <summary>Facial expressions. The number is the position in the face texture, which has four columns and begins at the top left.</summary>
public enum FaceExpressionBattle
{
    Face1, Face2, Face3, Face4, Face5, Face6, Face7, Face8, Face9, Face10, Face11, Face12, Face13, Face14, Face15, Face16,
}
