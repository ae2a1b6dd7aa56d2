namespace Kelto.DormScene;

/// <summary>One of the five places in a room: the name of whoever lives there and how tired she is, or the lantern that waits for somebody.</summary>
public sealed class DormCharacterUI : Component
{
    [Authored] public SceneObject status = null!, free = null!;
    [Authored] public Button changeCharBtn = null!;
    [Authored] public Text nameText = null!;
    [Authored] public Image fatigueFaceImage = null!, barImage = null!;

    /// <summary>From fresh to spent.</summary>
    [Authored] public Sprite[] faces = null!, bars = null!;

    public void SetUpUI(Sabrel? unit)
    {
        (status.ActiveSelf, free.ActiveSelf) = (unit is not null, unit is null);
        if (unit is null) return;
        nameText.Value = SabrelPreset.Instance.Find(unit.PresetID)?.name ?? "";
        var mood = FatiguePreset.Instance.GetFace(unit.Fatigue);
        (fatigueFaceImage.Sprite, barImage.Sprite) = (faces[mood], bars[mood]);
        // Here it tells how much strength she has left.
        barImage.FillAmount = 1 - (float)unit.Fatigue / Sabrel.MostFatigue;
    }
}
