/*
 * Opens DormScene together with CharacterListUIScene; coming back through Return takes the same
 * path with isReturning true, and a reopen action exists only if IsFurnishing is true at that
 * moment.
 */
using Kelto.DormScene;

namespace Kelto;

public static partial class ButtonFunctionTools
{
    public static partial void OpenDormScene(Action? i_done) => OpenDorm(isReturning: false, i_done);

    static void OpenDorm(bool isReturning, Action? done) => new Destination("DormScene")
    {
        AdditionalScenes = ["CharacterListUIScene"],
        SetUp = () => Rooms.AfterLoadScene(isReturning),
        Return = static done => OpenDorm(isReturning: true, done),
        GetReopenAction = static () => DormManager.GetInstance()?.setFurnitureUI.IsFurnishing == true ? static () => Rooms.OpenUI(Rooms.setFurnitureUI, null) : null,
    }.Open(done);
}
