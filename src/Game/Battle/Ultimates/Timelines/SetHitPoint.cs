using Kelto.UltimateSkill;

namespace Kelto;

/// <summary>Keeps one body part of a unit at the unit's position during an animation.</summary>
public sealed class SetHitPoint : Component
{
    SceneObject? part;
    string hitPoint = "", bossHitPoint = "";

    public bool isBigBoss { get; set; }

    /// <summary>Sets the marker of the body part. A boss uses another one.</summary>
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

    void SetPoint()
    {
        if (part != null) Transform.LocalPosition = (Transform.Position - part.Transform.Position) * Transform.LocalScale.X;
    }
}
