/*
 * Builds the vertical name, stars and details of a unit from its preset, then reveals them in
 * steps. Prepare must come first, because it creates the rows that the other methods use without a
 * null check. NewUnitUI then runs Clear, ShowStars and AnimateName, and ends with ShowAll, which
 * completes the title even if a tap stopped the routines halfway.
 */
using System.Collections;

namespace Kelto;

/// <summary>Vertical name of a unit. Its stars are on the left; its element, weapon type and home are on the right.</summary>
public sealed class UnitTitle : Component
{
    const float CharacterHeight = 176, StarHeight = 94, NameX = 452, ShadeAlpha = 0.62f, ShadeSeconds = 0.15f;

    [Authored] public Text letter = null!, home = null!;
    [Authored] public Image shade = null!, star = null!, element = null!, weapon = null!;

    /// <summary>Parent of the details that appear together with the complete name.</summary>
    [Authored] public SceneObject origin = null!;
    [Authored] public SceneObject newTag = null!;
    [Authored] public AudioClip[] starSounds = null!;
    [Authored] public AudioClip nameSound = null!;

    Rows<Text>? letters;
    Rows<Image>? stars;

    public void Prepare(GetSabrelData unit, bool isNew)
    {
        letters ??= new Rows<Text>(letter);
        stars ??= new Rows<Image>(star);
        var (row, pictures) = (unit.preset, GameManager.GetInstance()!.UISystem);
        // Short names start lower. The last of two characters is at -226 - 176 = -402, the last of
        // three at -150 - 352 = -502.
        var top = row.name.Length > 2 ? 150 : 226;
        letters.Clear();
        stars.Clear();
        foreach (var (i, character) in row.name.Index())
        {
            var next = letters.Add();
            next.Value = $"{character}";
            next.Rect.AnchoredPosition = new Vector2(NameX, -top - i * CharacterHeight);
        }
        for (var i = 0; i < row.rarity; i++) stars.Add().Rect.AnchoredPosition = new Vector2(NameX - 142, -top - 12 - i * StarHeight);
        (element.Sprite, weapon.Sprite) = (pictures.GetFiveElementSprite(unit.Element),
            pictures.GetWeaponTypeSprite(Enum.TryParse<WeaponType>(row.weaponType, out var type) ? type : WeaponType.Short));
        home.Value = IllustrationSabrelPreset.Instance.Find(row.ID)?.holder ?? "";
        // Offsets count down from the first character, so with top 150 the element is at -124, the
        // weapon at -208 and the home at -262.
        foreach (var (part, down) in ((Graphic, int)[])[(element, -26), (weapon, 58), (home, 112)])
            part.Rect.AnchoredPosition = new Vector2(NameX + 138, -top - down);
        newTag.ActiveSelf = isNew;
    }

    public void Clear()
    {
        // NewUnitUI switches this object off before each unit, so it must be active again before
        // the stars appear.
        Object.ActiveSelf = true;
        origin.ActiveSelf = false;
        shade.Alpha = 0;
        SetPartsVisible(false);
    }

    /// <summary>Shows the stars one after the other.</summary>
    /// <param name="secondsApart">Time between two stars, in seconds.</param>
    public IEnumerator ShowStars(float secondsApart)
    {
        for (var i = 0; i < stars!.Count; i++)
        {
            // Stars beyond the end of the array repeat its last sound.
            AudioController.Instance?.PlaySE(starSounds[Math.Min(i, starSounds.Length - 1)]);
            PopIn(stars[i], from: 2, seconds: 0.12f);
            yield return Wait.Seconds(secondsApart);
        }
    }

    /// <summary>Shows the name character by character.</summary>
    /// <param name="secondsApart">Time between two characters, in seconds; 0 shows the name with a single sound.</param>
    public IEnumerator AnimateName(float secondsApart)
    {
        shade.FadeTo(ShadeAlpha, ShadeSeconds);
        for (var i = 0; i < letters!.Count; i++)
        {
            if (i == 0 || secondsApart > 0) AudioController.Instance?.PlaySE(nameSound);
            PopIn(letters[i], from: 1.4f, seconds: 0.1f);
            yield return Wait.Seconds(secondsApart);
        }
    }

    public void ShowAll()
    {
        Object.ActiveSelf = origin.ActiveSelf = true;
        shade.FadeTo(ShadeAlpha, ShadeSeconds);
        SetPartsVisible(true);
    }

    /// <summary>
    /// Hidden parts stay in their rows, so the animations can switch them on by index.
    /// </summary>
    void SetPartsVisible(bool areShown)
    {
        for (var i = 0; i < letters!.Count; i++) letters[i].Object.ActiveSelf = areShown;
        for (var i = 0; i < stars!.Count; i++) stars[i].Object.ActiveSelf = areShown;
    }

    /// <summary>
    /// The part starts too large and shrinks to scale 1, gathering speed; a star goes from 2 to 1
    /// in 0.12 seconds.
    /// </summary>
    static void PopIn(Graphic part, float from, float seconds)
    {
        part.Object.ActiveSelf = true;
        part.Transform.LocalScale = new Vector3(from);
        part.Transform.ScaleTo(1, seconds).With(Ease.InCubic);
    }
}
