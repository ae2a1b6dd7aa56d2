namespace Kelto;

/// <summary>Initializes a scene. If a developer has started the game directly in this scene, the first scene of the game opens instead.</summary>
public abstract class GameSceneManager<T> : MonoInstance<T> where T : GameSceneManager<T>
{
    const string firstScene = "LoginScene";

    /// <summary>Music of the scene; null if it has none.</summary>
    [Authored] public AudioClip? bgm;

    /// <summary>Parent object of the menus of the scene.</summary>
    [Authored] public SceneObject? uiCanvasControl;

    /// <summary>Parent object of everything that is displayed above the menus.</summary>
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
