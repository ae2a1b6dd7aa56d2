namespace Kelto;

/// <summary>Selects a facial expression from the face texture, which contains all of them.</summary>
public static class Faces
{
    extension(Tools)
    {
        /// <summary>Shows an expression.</summary>
        /// <param name="diffuseName">Name of the texture in the shader.</param>
        public static void ChangeFace(Material? faceMat, FaceExpressionBattle currentExpression, string diffuseName)
        {
            if (faceMat?.Has(diffuseName) ?? false) faceMat.SetOffset(diffuseName, GetFaceOffset(currentExpression));
        }

        /// <summary>Returns the texture offset of an expression.</summary>
        public static Vector2 GetFaceOffset(FaceExpressionBattle face) => new((int)face % 4 * 0.25f, (int)face / 4 * -0.25f);
    }
}
