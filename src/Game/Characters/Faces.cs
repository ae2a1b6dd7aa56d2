namespace Kelto;

/// <summary>The faces of a model lie side by side on one sheet.</summary>
public static class Faces
{
    extension(Tools)
    {
        /// <summary>Turns a material to one of the faces on its sheet.</summary>
        public static void ChangeFace(Material? faceMat, FaceExpressionBattle currentExpression, string diffuseName)
        {
            if (faceMat?.Has(diffuseName) ?? false) faceMat.SetOffset(diffuseName, GetFaceOffset(currentExpression));
        }

        /// <summary>Where a face is on its sheet, from the first one.</summary>
        public static Vector2 GetFaceOffset(FaceExpressionBattle face) => new((int)face % 4 * 0.25f, (int)face / 4 * -0.25f);
    }
}
