using Kelto.AssetMenu;

namespace Kelto.Editors;

/// <summary>How a line-up shows its characters.</summary>
public enum Look { Battle, Home, Phantom, Victory }

/// <summary>Lines up characters as their records describe them, when it is first seen.</summary>
public sealed class Lineup : Component
{
    /// <summary>By the names that the tables have for them.</summary>
    [Authored] public string[] characters = [];

    [Authored] public Look look;

    /// <summary>How many stand in each row, the foremost first.</summary>
    [Authored] public int[] rows = [7, 5];

    /// <summary>From one to the next, and up and back from a row to the one behind it.</summary>
    [Authored] public Vector3 step = new(1.06f, 0, 0.8f);

    /// <summary>How far everyone looks to the side, in degrees.</summary>
    [Authored] public float turn;

    /// <summary>Everyone makes another face, in the order of the sheet.</summary>
    [Authored] public bool hasAllFaces;

    protected override void OnStarted() => Fill().Forget();

    async Task Fill()
    {
        await ConfigTools.LoadBattleRouteConfig();
        await Task.WhenAll(characters.Select(Place));
    }

    async Task Place(string character, int i)
    {
        if (await Make(character) is not { } model) return;
        var (row, column) = (0, i);
        while (column >= rows[row]) column -= rows[row++];
        // Those behind look out between those in front.
        var shift = (rows[row] - rows[0] - row) % 2 == 0 ? 0 : 0.5f;
        var aside = column - (rows[row] - 1) / 2f + shift;
        model.Transform.SetParent(Transform, keepWorld: false);
        model.Transform.LocalPosition = new Vector3(aside, row, row) * step;
        model.Transform.LocalAngles = new Vector3(0, 180 + aside * 3 + turn, 0);
        if (hasAllFaces) model.ChangeFace((FaceExpressionBattle)i);
        if (look == Look.Victory) model.PlayAnimation("Cheering");
        // Not all in step.
        model.Animator!.Play(model.Animator.State().Name, i * 0.37f % 1);
    }

    async Task<CharacterModel?> Make(string character)
    {
        var factory = new CharacterFactory();
        if (await factory.LoadCharacterCompleteAsset(character) is not { } asset || factory.CreateCharacterModel(asset, character, true) is not { } model)
            return null;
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
