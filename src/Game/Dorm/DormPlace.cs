using Kelto.DormScene;

namespace Kelto;

public static class DormPlace
{
    extension(ButtonFunctionTools)
    {
        public static void OpenDormScene()
            => new Place("DormScene") { Companions = ["CharacterListUIScene"], SetUp = static () => DormManager.GetInstance()!.AfterLoadScene() }.Open();
    }
}
