using Kelto.AssetMenu;

namespace Kelto.Editors;

/// <summary>How a line-up shows its characters.</summary>
public enum Look { Battle, Home, Phantom }

/// <summary>Lines up characters as their records describe them, when it is first seen.</summary>
public sealed class Lineup : Component
{
    /// <summary>By the names that the tables have for them.</summary>
    [Authored] public string[] characters = [];

    [Authored] public Look look;
    [Authored] public int columns = 6;

    /// <summary>From one to the next, and from row to row.</summary>
    [Authored] public Vector2 step = new(1.22f, 1.96f);

    /// <summary>Everyone makes another face, in the order of the sheet.</summary>
    [Authored] public bool hasAllFaces;

    protected override void OnStarted() => Fill().Forget();

    async Task Fill()
    {
        await ConfigTools.LoadBattleRouteConfig();
        var models = await Task.WhenAll(characters.Select(Make));
        var last = new Vector2(columns - 1, (models.Length - 1) / columns);
        for (var i = 0; i < models.Length; i++)
        {
            if (models[i] is not { } model) continue;
            var place = (new Vector2(i % columns, i / columns) - last / 2) * step;
            model.Transform.SetParent(Transform, keepWorld: false);
            (model.Transform.LocalPosition, model.Transform.LocalAngles) = (new Vector3(place.X, -place.Y, 0), new Vector3(0, 176, 0));
            if (hasAllFaces) model.ChangeFace((FaceExpressionBattle)i);
            // Not all in step.
            model.Animator!.Play(model.Animator.State().Name, i * 0.37f % 1);
        }
    }

    async Task<CharacterModel?> Make(string character)
    {
        var factory = new CharacterFactory();
        if (await factory.LoadCharacterCompleteAsset(character) is not { } asset || factory.CreateCharacterModel(asset, character, true) is not { } model) return null;
        model.SetBattleAnimator(asset);
        if (look == Look.Home) model.Animator!.Controller = asset.baseAssetMenu!.dormAnimator;
        if (look == Look.Phantom) await ShowPhantom(factory, model, asset);
        return model;
    }

    /// <summary>Beside her, cheering.</summary>
    async Task ShowPhantom(CharacterFactory factory, CharacterModel model, CharacterCompleteAssetMenu asset)
    {
        await factory.CreatePhantom(model, asset);
        var phantom = model.phantom!;
        phantom.Transform.SetParent(model.Transform, keepWorld: false);
        phantom.Transform.LocalPosition = new Vector3(-step.X / 2, 0, 0);
        phantom.ActiveSelf = true;
        model.TriggerVictoryPose();
    }
}
