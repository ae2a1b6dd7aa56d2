using Kelto.UltimateSkill;

namespace Kelto;

/// <summary>Keeps a body part of a unit exactly on the placeholder to which the unit is attached, however the unit moves.</summary>
public sealed class SetHitPoint : Component
{
    SceneObject? part;
    string hitPoint = "", bossHitPoint = "";

    public bool isBigBoss { get; set; }

    /// <summary>Sets the names of the reference objects of the body part, for ordinary enemies and for the big boss.</summary>
    public void SetHitPointName(string hitPoint, string bossHitPoint)
    {
        (this.hitPoint, this.bossHitPoint) = (hitPoint, bossHitPoint);
        part = Tools.FindPart(Object, isBigBoss ? bossHitPoint : hitPoint);
        SetPoint();
    }

    protected override void OnLateUpdate()
    {
        if (part == null) part = Tools.FindPart(Object, isBigBoss ? bossHitPoint : hitPoint);
        SetPoint();
    }

    /// <summary>The placeholder can be turned and scaled, so the distance is measured in its space.</summary>
    void SetPoint()
    {
        if (part != null && Transform.Parent is { } placeholder) Transform.LocalPosition -= placeholder.ToLocal(part.Transform.Position);
    }
}
