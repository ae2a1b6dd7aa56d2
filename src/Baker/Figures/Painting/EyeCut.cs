/*
 * Chooses the corner and lid points in EyeOutline.Of, where Almond takes the default case.
 */
namespace Baker.Figures;

enum EyeCut { Almond, Round, Long, Drooping, Heavy, Sharp }
