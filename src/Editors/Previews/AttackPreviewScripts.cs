/*
 * Plays the attack preview by itself through simulated taps. The first script builds on
 * "tool-characters", opens the preview, sets a landing position and selects up to two targets; the
 * second runs the first and then starts the attack.
 */
using System.Numerics;
using Kelto;
using RTE.CharacterEditor;

namespace Launcher;

sealed class AttackPreviewScripts : UiScripts
{
    const string Route = "PreviewAttackMenu/PreviewSetting/Route/";

    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["tool-attack"] = async visitor =>
        {
            await UiScripts.ReadAll()["tool-characters"](visitor);
            await visitor.Tap("Buttons/ButtonPreviewAttack");
            // Enemies enter the collection before their models are created, so a count above zero
            // does not yet mean that they can be hit.
            await MainThread.Until(static () => Scenes.Find<PreviewAttackSystem>()!.Preview.Foes.Count > 0);
            await visitor.WaitUntilLoaded();
            await visitor.Tap(Route + "ButtonEndPos");
            await Tap(visitor, new Vector3(2.2f, 0, -3.4f));
            await visitor.Tap(Route + "ButtonTarget");
            // The copy keeps the loop valid if an enemy is added between taps.
            foreach (var foe in Scenes.Find<PreviewAttackSystem>()!.Preview.Foes.Take(2).ToArray()) await Tap(visitor, foe.Position + Vector3.UnitY);
        },
        ["tool-attack-blow"] = async visitor =>
        {
            await UiScripts.ReadAll()["tool-attack"](visitor);
            // Attack reads this value on the click, so it must be set first; 1 selects the weapon
            // skill.
            Scenes.Find<PreviewAttackMenuUI>()!.fxTypeDropdown.Value = 1;
            await InputFeed.Tap("PreviewAttackMenu/ButtonAttack");
            await MainThread.Delay(1.1);
        },
    };

    static Task Tap(Visitor visitor, Vector3 place)
    {
        var pixel = Camera.Main!.WorldToScreen(place);
        return visitor.Tap(new Vector2(pixel.X, pixel.Y));
    }
}
