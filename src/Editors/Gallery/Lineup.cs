using System.Text.RegularExpressions;
using Kelto.AssetMenu;

namespace Kelto.Editors;

/// <summary>
/// Clothing and pose of the characters: as in a battle, as in the dormitory, with a transparent copy (phantom) beside them, or cheering after a victory.
/// </summary>
public enum Look { Battle, Home, Phantom, Victory }

/// <summary>Shows several characters in rows, as their data assets describe them.</summary>
public sealed class Lineup : Component
{
    /// <summary>Regular expressions for the names of the characters' data assets. A new character with a matching name appears without a change here.</summary>
    [Authored] public string[] characters = [];

    [Authored] public Look look;

    /// <summary>Number of characters in each row, starting with the front row. The last row also contains all further characters.</summary>
    [Authored] public int[] rows = [7, 5];

    /// <summary>Distance between neighbours (X), and height (Y) and depth (Z) from one row to the next, in metres.</summary>
    [Authored] public Vector3 step = new(1.06f, 0, 0.8f);

    /// <summary>Additional rotation of each character to the side, in degrees.</summary>
    [Authored] public float turn;

    /// <summary>True if each character appears eight times, each time with another facial expression, in the order of <c>FaceExpressionBattle</c>.</summary>
    [Authored] public bool hasAllFaces;

    /// <summary>Returns the names of all characters' data assets that match one of the regular expressions, in the order of the expressions.</summary>
    public static string[] FindCharacters(string[] patterns)
    {
        var known = Content.Catalog.Entries.Where(static entry => entry.Kind == "record").Select(static entry => entry.Key).Order(StringComparer.Ordinal).ToList();
        return [.. patterns.SelectMany(pattern => known.Where(key => Regex.IsMatch(key, $"^{pattern}$"))).Distinct()];
    }

    protected override void OnStarted() => Fill().Forget();

    async Task Fill()
    {
        await ConfigTools.LoadBattleRouteConfig();
        var found = FindCharacters(characters);
        if (hasAllFaces) found = [.. found.SelectMany(static character => Enumerable.Repeat(character, 8))];
        rows[^1] += Math.Max(0, found.Length - rows.Sum());
        await Task.WhenAll(found.Select(Place));
    }

    async Task Place(string character, int i)
    {
        if (await Make(character) is not { } model) return;
        var (row, column) = (0, i);
        while (column >= rows[row]) column -= rows[row++];
        // Characters in the back rows are shifted, so that they are visible between those in front.
        var shift = (rows[row] - rows[0] - row) % 2 == 0 ? 0 : 0.5f;
        var aside = column - (rows[row] - 1) / 2f + shift;
        model.Transform.SetParent(Transform, keepWorld: false);
        model.Transform.LocalPosition = new Vector3(aside, row, row) * step;
        model.Transform.LocalAngles = new Vector3(0, 180 + aside * 3 + turn, 0);
        if (hasAllFaces) model.ChangeFace((FaceExpressionBattle)i);
        if (look == Look.Victory) model.PlayAnimation("Cheering");
        // Start the animations at different times, so that the characters do not move in step.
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

    /// <summary>Shows the phantom, a transparent copy of the character, beside it. Both are in their victory pose.</summary>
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
