namespace Kelto.BattleScene;

/// <summary>A panel of a battle: the object on the battle's canvas that is called like its class.</summary>
public abstract class BattlePanel : IUserInterface
{
    public override Task Initialize(SceneObject uiCanvas) => base.Initialize(uiCanvas.Child(GetType().Name)!);
}
