namespace Kelto;

[AtHand("UI_0031_01", "UI_0031_03")]
public static class FurniturePictures
{
    extension(GameUISystem pictures)
    {
        /// <summary>What is behind a piece of furniture, with which one can do something or not.</summary>
        public Sprite? GetFurnitureBGSprite(bool bCanInteract) => pictures.GetCommonSprite(bCanInteract ? "UI_0031_03" : "UI_0031_01");
    }
}
