namespace Kelto;

/// <summary>Shows facial expressions. One texture contains all expressions of a character, and this class selects the visible part.</summary>
public static class Faces
{
    extension(Tools)
    {
        /// <summary>Shows a facial expression.</summary>
        /// <param name="diffuseName">Name of the shader parameter that contains the texture with all expressions.</param>
        public static void ChangeFace(Material? faceMat, FaceExpressionBattle currentExpression, string diffuseName)
        {
            if (faceMat?.Has(diffuseName) ?? false) faceMat.SetOffset(diffuseName, GetFaceOffset(currentExpression));
        }

        /// <summary>Returns where an expression begins in the texture with all expressions, as a fraction (0 to 1) of the texture's size.</summary>
        public static Vector2 GetFaceOffset(FaceExpressionBattle face) => new((int)face % 4 * 0.25f, (int)face / 4 * -0.25f);
    }
}
