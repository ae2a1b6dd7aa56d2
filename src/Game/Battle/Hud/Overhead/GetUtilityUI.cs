using System.Collections;

namespace Kelto.BattleScene;

/// <summary>Shows icons that rise beside a unit, one after the other, when status effects act on it.</summary>
public sealed class GetUtilityUI : BattlePanel
{
    const string Template = "GetStateUI.prefab", Frustration = "UI_0001_032_01";

    /// <summary>Maximum number of icons that are visible beside one unit at the same time.</summary>
    const int MaxIcons = 3;

    /// <summary>
    /// Icons for one unit appear one after the other. Each one starts this far below the previous one, in world units, so that they never overlap.
    /// </summary>
    const float IconDistance = 0.45f;

    /// <summary>The first icon starts this far below the unit's hip, in world units. It then rises, but not as high as the health bar.</summary>
    const float StartDepth = 0.45f;

    /// <summary>The icons appear beside the unit. This is the distance between the edge of the unit and the icons, in world units.</summary>
    const float UnitDistance = 0.3f;

    /// <summary>Half the width of an icon with its text, in canvas units.</summary>
    const float HalfWidth = 180;
    const float GrowSeconds = 0.5f, MinScale = 0.8f, MaxScale = 1.5f, FirstSpeed = 4.5f, LastSpeed = 0.3f;

    readonly Dictionary<Character, List<ShowUtilityData>> characterShowDataDic = [];

    public override async Task Initialize(SceneObject uiCanvas)
    {
        await base.Initialize(uiCanvas);
        await ObjectPooling.RegisterObject(Template, 0);
    }

    /// <summary>Adds the icon that shows that the unit has lost all its morale. It becomes visible with the next call of <see cref="ShowImage"/>.</summary>
    public void AddFrustration(Character character) => AddShowImage(character, [new ShowUtilityData(Frustration, "", "", ShowOrder.AbnormalState)]);

    public void AddShowImage(Character character, List<ShowUtilityData>? data)
    {
        if (data is null) return;
        if (!characterShowDataDic.TryGetValue(character, out var queue)) characterShowDataDic[character] = queue = [];
        queue.AddRange(data);
    }

    /// <summary>Shows the icons that were added for all units. If several icons have the same text, only the first one shows it.</summary>
    public void ShowImageAllCharacter(float delay, bool isFixPosition)
    {
        var shownNames = new HashSet<string>();
        foreach (var unit in Core.GetSystem<CharacterSystem>()!.GetAllCharacter())
        {
            if (characterShowDataDic.TryGetValue(unit, out var queue))
                characterShowDataDic[unit] = queue.ConvertAll(data => shownNames.Add(data.showText) ? data : data with { showText = "" });
            ShowImage(unit, delay, isFixPosition);
        }
    }

    /// <summary>Shows all icons that were added for a unit.</summary>
    /// <param name="delay">Time before the first icon appears, in seconds.</param>
    /// <param name="isFixPosition">True to show the icons where the unit is now, even if it moves during the delay.</param>
    public void ShowImage(Character character, float delay, bool isFixPosition)
    {
        if (!characterShowDataDic.Remove(character, out var queue)) return;
        var icons = queue.Where(static data => data.showImageName != "").OrderBy(static data => data.showOrder).ThenBy(static data => data.utilityID);
        var pause = ConfigTools.GameConfig!.BattleConfig.DamageTextDuration / MaxIcons;
        foreach (var (i, data) in icons.DistinctBy(static data => (data.showImageName, data.showText)).Index())
            Start(CreateUtilityStateImage(data, character, delay + i * pause, isFixPosition, StartDepth + i % MaxIcons * IconDistance));
    }

    IEnumerator CreateUtilityStateImage(ShowUtilityData data, Character character, float delay, bool isFixPosition, float lower)
    {
        var position = character.Appearance.GetHipPosition();
        var picture = AddressableTools.LoadAssetSpriteAsync(data.showImageName);
        yield return Wait.Seconds(delay);
        yield return Wait.Until(() => picture.IsCompleted);
        if (ObjectPooling.GetObject(Template) is not { } sign) yield break;
        if (!isFixPosition) position = character.Appearance.GetHipPosition();
        position += ViewCamera.Transform.Right * (character.ColliderRadius + UnitDistance) - Vector3.UnitY * lower;
        sign.Transform.SetParent(rootUI!.Transform, keepWorld: false);
        sign.Child("Image")!.Get<Image>()!.Sprite = picture.Result;
        var caption = sign.Child("Text")!.Get<Text>()!;
        (caption.Value, caption.Color) = (data.showText, Color.TryParse(data.showTextColor, out var color) ? color : Color.White);

        sign.Transform.LocalScale = new Vector3(MinScale, MinScale, 1);
        sign.Transform.ScaleTo(new Vector3(MaxScale, MaxScale, 1), GrowSeconds);
        var life = ConfigTools.GameConfig!.BattleConfig.DamageTextDuration;
        for (var time = 0f; time < life; time += Clock.Delta)
        {
            var at = ToCanvas(position);
            sign.Rect.AnchoredPosition = at with { X = KeepInside(at.X, HalfWidth) };
            yield return null;
            position.Y += float.Lerp(FirstSpeed, LastSpeed, Ease.OutQuad.At(Math.Min(1, time / GrowSeconds))) * Clock.Delta;
        }
        sign.ActiveSelf = false;
    }
}
