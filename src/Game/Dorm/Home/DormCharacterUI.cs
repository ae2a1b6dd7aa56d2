namespace Kelto.DormScene;

/// <summary>One of the five places in a room: the name and fatigue of its resident, or a lantern if it is free.</summary>
public sealed class DormCharacterUI : Component
{
    [Authored] public SceneObject status = null!, free = null!;
    [Authored] public Button changeCharBtn = null!;
    [Authored] public Text nameText = null!;
    [Authored] public Image fatigueFaceImage = null!, barImage = null!;

    /// <summary>Image of the face for each fatigue level, from rested to exhausted.</summary>
    [Authored] public Sprite[] faces = null!;

    /// <summary>Image of the energy bar for each fatigue level, from rested to exhausted.</summary>
    [Authored] public Sprite[] bars = null!;

    public void SetUpUI(Sabrel? unit)
    {
        (status.ActiveSelf, free.ActiveSelf) = (unit is not null, unit is null);
        if (unit is null) return;
        nameText.Value = SabrelPreset.Instance.Find(unit.PresetID)?.name ?? "";
        var mood = FatiguePreset.Instance.GetFace(unit.Fatigue);
        (fatigueFaceImage.Sprite, barImage.Sprite) = (faces[mood], bars[mood]);
        // The bar shows the remaining energy, not the fatigue.
        barImage.FillAmount = 1 - (float)unit.Fatigue / Sabrel.MostFatigue;
    }
}
