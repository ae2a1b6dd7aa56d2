using Kelto.DormScene;

namespace Kelto;

public static partial class ButtonFunctionTools
{
    public static partial void OpenDormScene(Action? i_done) => OpenDorm(returns: false, i_done);

    static void OpenDorm(bool returns, Action? done) => new Destination("DormScene")
    {
        AdditionalScenes = ["CharacterListUIScene"],
        SetUp = () => Rooms.AfterLoadScene(returns),
        Return = static done => OpenDorm(returns: true, done),
        GetReopenAction = static () => DormManager.GetInstance()?.setFurnitureUI.IsFurnishing == true ? static () => Rooms.OpenUI(Rooms.setFurnitureUI, null) : null,
    }.Open(done);
}
