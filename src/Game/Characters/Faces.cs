namespace Kelto;

/// <summary>Selects a facial expression from the face texture, which contains all of them.</summary>
public static class Faces
{
    extension(Tools)
    {
        /// <summary>Shows a facial expression.</summary>
        /// <param name="diffuseName">Name of the face texture in the shader.</param>
        public static void ChangeFace(Material? faceMat, FaceExpressionBattle currentExpression, string diffuseName)
        {
            if (faceMat?.Has(diffuseName) ?? false) faceMat.SetOffset(diffuseName, GetFaceOffset(currentExpression));
        }

        /// <summary>Returns the offset in the face texture at which an expression begins, as a fraction of the texture size.</summary>
        public static Vector2 GetFaceOffset(FaceExpressionBattle face) => new((int)face % 4 * 0.25f, (int)face / 4 * -0.25f);
    }
}
