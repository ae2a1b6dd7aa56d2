/*
 * Loads the data asset of a stored character, creates a model with its battle animator and passes
 * both to the preview system. The start method does not wait for this load, and each update moves
 * the editor camera.
 */
using RTE.CharacterEditor;

namespace Kelto.Editors;

/// <summary>Tries the attack of somebody as she is stored.</summary>
public sealed class AttackPreviewer : Component
{
    [Authored] public PreviewAttackMenuUI menu = null!;

    public async Task Show(string look)
    {
        var factory = new CharacterFactory();
        await ConfigTools.LoadBattleRouteConfig();
        // Without an asset or a model, nothing reaches the preview system.
        if (await factory.LoadCharacterCompleteAsset(look) is not { } asset || factory.CreateCharacterModel(asset, look, isAnimatorOn: true) is not { } model) return;
        model.SetBattleAnimator(asset);
        await Scenes.Find<PreviewAttackSystem>()!.InitCharacterInfo(model, asset);
    }

    protected override void OnStarted()
    {
        menu.ShowUI(Loop.Quit);
        Show("C_01_00005_01").Forget();
    }

    protected override void OnUpdate() => RTECamera.Update();
}
