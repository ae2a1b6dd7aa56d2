/*
 * Opens DormScene with CharacterListUIScene as its companion, and tells Rooms.AfterLoadScene
 * whether the scene was opened by OpenDormScene or by Return.
 */
using Kelto.DormScene;

namespace Kelto;

public static class DormPlace
{
    extension(ButtonFunctionTools)
    {
        public static void OpenDormScene(Action? i_done = null) => Open(returns: false, i_done);
    }

    static void Open(bool returns, Action? done) => new Place("DormScene")
    {
        Companions = ["CharacterListUIScene"],
        SetUp = () => Rooms.AfterLoadScene(returns),
        Return = static done => Open(returns: true, done),
    }.Open(done);
}
