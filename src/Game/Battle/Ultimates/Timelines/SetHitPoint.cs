using Kelto.UltimateSkill;

namespace Kelto;

/// <summary>Keeps a body part of a unit exactly at the position of the parent object, however the unit moves.</summary>
public sealed class SetHitPoint : Component
{
    SceneObject? part;
    string hitPoint = "", bossHitPoint = "";

    public bool isBigBoss { get; set; }

    /// <summary>Sets the names of the objects that mark the body part: one for ordinary enemies, one for big bosses.</summary>
    public void SetHitPointName(string hitPoint, string bossHitPoint)
    {
        (this.hitPoint, this.bossHitPoint) = (hitPoint, bossHitPoint);
        part = Tools.FindPart(Object, isBigBoss ? bossHitPoint : hitPoint);
        SetPoint();
    }

    protected override void OnLateUpdate()
    {
        if (!part.Exists()) part = Tools.FindPart(Object, isBigBoss ? bossHitPoint : hitPoint);
        SetPoint();
    }

    /// <summary>
    /// Moves this object so that the body part is at the position of the parent. Measures the distance in the parent's coordinates, because the parent can be
    /// rotated and scaled.
    /// </summary>
    void SetPoint()
    {
        if (part.Exists() && Transform.Parent is { } placeholder) Transform.LocalPosition -= placeholder.ToLocal(part.Transform.Position);
    }
}
