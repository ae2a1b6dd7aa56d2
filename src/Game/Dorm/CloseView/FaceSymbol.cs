namespace Kelto.DormScene;

/// <summary>Icon next to a character's head that shows its feeling about the player's last action.</summary>
[Preload("feeling_surprise", "feeling_anger", "feeling_gloom", "feeling_steam", "feeling_blossom", "feeling_question", "feeling_fury", "feeling_sweat",
    "feeling_song", "feeling_smile", "feeling_dizzy", "feeling_huff", "feeling_tear", "feeling_blush", "feeling_thought", "feeling_joy")]
public sealed class FaceSymbol : Component
{
    const float Seconds = 0.5f;

    static readonly Vector3 small = new(0.1f, 0.1f, 1);

    /// <summary>Icons for each animation, one for each personality: arrogant, energetic, gentle, indifferent, natural.</summary>
    static readonly Dictionary<string, string[]> icons = new()
    {
        ["TouchEnd01"] = ["smile", "song", "blossom", "blossom", "surprise"],
        ["TouchEnd02"] = ["anger", "question", "smile", "smile", "blossom"],
        ["TouchEnd03"] = ["gloom", "fury", "blush", "gloom", "thought"],
        ["Pock01"] = ["huff", "song", "surprise", "surprise", "question"],
        ["Pock02"] = ["steam", "joy", "sweat", "blossom", "dizzy"],
        ["Pock03"] = ["fury", "anger", "gloom", "anger", "sweat"],
        ["SGift01"] = ["blossom", "song", "surprise", "blossom", "joy"],
        ["SGift02"] = ["smile", "joy", "smile", "huff", "song"],
        ["SGift03"] = ["huff", "fury", "gloom", "gloom", "tear"],
        ["RGift01"] = ["smile", "smile", "blossom", "thought", "smile"],
    };

    [Authored] public Image picture = null!;

    /// <summary>Returns the name of the icon for an animation and a personality. Returns "feeling_surprise" if either of them is unknown.</summary>
    public static string GetIconName(string animName, string personality)
    {
        var column = personality == "" ? -1 : "AEGIN".IndexOf(personality[0]);
        return $"feeling_{(column < 0 ? null : icons.GetValueOrDefault(animName)?[column]) ?? "surprise"}";
    }

    /// <summary>Shows the icon for an animation and a personality.</summary>
    /// <param name="seconds">Time between appearing and disappearing, in seconds.</param>
    public void Show(string animName, string personality, float seconds)
    {
        Tweens.Stop(picture.Transform);
        picture.Sprite = GameManager.GetInstance()!.UISystem.GetCommonSprite(GetIconName(animName, personality));
        (Object.ActiveSelf, picture.Transform.LocalScale) = (true, small);
        picture.Transform.ScaleTo(1, Seconds).With(Ease.OutBack).Then(Leave);

        void Leave() => picture.Transform.ScaleTo(small, Seconds).After(seconds).Then(() => Object.ActiveSelf = false);
    }
}
