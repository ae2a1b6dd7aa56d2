namespace Kelto;

/// <summary>
/// Facial expressions. All of them are in one texture with four columns. The number is the position there, from left to right and from top to bottom.
/// </summary>
public enum FaceExpressionBattle
{
    Face1, Face2, Face3, Face4, Face5, Face6, Face7, Face8, Face9, Face10, Face11, Face12, Face13, Face14, Face15, Face16,
}
