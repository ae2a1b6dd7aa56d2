namespace Kelto.MainScene;

/// <summary>The "Formation" tab of the team screen: a diagram of the team's formation, and the formation effects of each member.</summary>
public sealed class FormationInfoUI : Component
{
    const float Radius = 240;

    [Authored] public Text formationName = null!;
    [Authored] public FormationInfo entry = null!, corner = null!;

    /// <summary>Template of the line between two members in the diagram.</summary>
    [Authored] public Image lineTemplate = null!;

    Rows<FormationInfo>? entries, corners;
    Rows<Image>? sides;

    public void SetFormationInfoData(List<int> presetIDs)
    {
        (entries, corners, sides) = (entries ?? new(entry), corners ?? new(corner), sides ?? new(lineTemplate));
        entries.Clear();
        corners.Clear();
        sides.Clear();
        var formation = FormationPreset.Instance.Find((FormationType)presetIDs.Count);
        formationName.Value = formation?.name ?? "三個人才能結陣";
        foreach (var (i, id) in presetIDs.Index())
        {
            entries.Add().SetData(id);
            var next = corners.Add();
            next.SetData(id);
            next.Object.Rect.AnchoredPosition = GetCorner(i);
            if (formation is null) continue;

            // Five members form a star: connect every second one. Fewer members form a polygon.
            var edge = GetCorner(i + (presetIDs.Count == 5 ? 2 : 1)) - GetCorner(i);
            var line = sides.Add().Rect;
            (line.AnchoredPosition, line.Width) = (GetCorner(i), edge.Length());
            line.LocalAngles = new Vector3(0, 0, MathF.Atan2(edge.Y, edge.X) * 180 / MathF.PI);
        }

        Vector2 GetCorner(int number)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * number / presetIDs.Count);
            return new Vector2(sin, cos) * Radius;
        }
    }
}
