/*
 * Builds the name of a button's sprite from its state, so the state on yields party_list_btn_on.
 */
namespace Kelto;

[AtHand("party_list_btn_off", "party_list_btn_on")]
public static class OfferPictures
{
    extension(GameUISystem pictures)
    {
        public Sprite? GetSpecialOfferSprite(ButtonState_Sprite key) => pictures.GetCommonSprite($"party_list_btn_{key}");
    }
}
