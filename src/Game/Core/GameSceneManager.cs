namespace Kelto;

/// <summary>Sets a scene up. One that is opened without the game running sends it to its first scene.</summary>
public abstract class GameSceneManager<T> : MonoInstance<T> where T : GameSceneManager<T>
{
    const string firstScene = "LoginScene";

    /// <summary>The music of the scene.</summary>
    [Authored] public AudioClip? bgm;

    /// <summary>Where the menus of the scene stand.</summary>
    [Authored] public SceneObject? uiCanvasControl;

    /// <summary>Where what covers them stands.</summary>
    [Authored] public SceneObject? uiCanvasTopControl;

    protected sealed override void OnCreated()
    {
        if (!GameManager.isValid() && Scenes.Active.Name != firstScene)
        {
            Scenes.Open(firstScene).Forget();
            return;
        }
        base.OnCreated();
        DoAwake();
    }

    protected virtual void DoAwake()
    {
    }
}
