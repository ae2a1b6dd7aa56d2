/*
 * Turns each hit that the battle system reports into a copy of a template text, which starts at
 * the head of the unit that was hit, rises and is then destroyed.
 */
namespace Kelto.BattleScene;

/// <summary>The numbers that fly from whoever is hit.</summary>
[Unbuilt]
public sealed class DamageTextUI : BattlePanel
{
    const float RiseTime = 0.8f;

    public override async Task Initialize(SceneObject uiCanvas)
    {
        await base.Initialize(uiCanvas);
        Core.GetSystem<BattleSystem>()!.Struck += hit => ShowDamageText(hit.underer, hit.damage, hit.playMissAnimation, hit.isCri, hit.conflict, hit.counterAttackType);
    }

    public void ShowDamageText(Character underer, float damage, bool playMissAnimation, bool isCri, FiveElementConflict conflict, CounterAttackType counterAttackType)
    {
        // Without a model or a template, the hit shows no number.
        if (underer.model is not { } model || rootUI?.Child("Number") is not { } template) return;
        var canvas = Canvas.Above(rootUI.Rect)!;
        var pixel = Core.GetSystem<BattleCameraSystem>()!.MainCamera.WorldToScreen(model.GetEffectPosition(BodyParts.Head));
        var number = template.Copy(rootUI);
        // A miss hides the damage value; otherwise it is rounded to a whole number, so 12.6
        // appears as 13.
        number.Get<Text>()!.Value = playMissAnimation ? "落空" : $"{damage:0}";
        number.ActiveSelf = true;
        // Set only once, so the number does not follow a unit that moves.
        number.Rect.AnchoredPosition = rootUI.Rect.FromScreen(new Vector2(pixel.X, pixel.Y), canvas.SeenBy) ?? Vector2.Zero;
        // Starts from the position set above: from Y 40, the number rises to 130.
        number.Rect.SlideYTo(number.Rect.AnchoredPosition.Y + 90, RiseTime).With(Ease.OutCubic).Then(number.Destroy);
    }
}
