using Kelto.DormScene;

namespace Kelto;

public static class DormPlace
{
    extension(ButtonFunctionTools)
    {
        public static void OpenDormScene(Action? i_done = null) => new Place("DormScene")
        {
            Companions = ["CharacterListUIScene"],
            SetUp = static () => DormManager.GetInstance()!.AfterLoadScene(),
            Return = static done => ButtonFunctionTools.OpenDormScene(done),
        }.Open(i_done);
    }
}
