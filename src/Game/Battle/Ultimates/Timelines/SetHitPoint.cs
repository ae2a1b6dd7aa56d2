using Kelto.UltimateSkill;

namespace Kelto;

/// <summary>Keeps a part of a figure on the place where the figure stands, however it moves.</summary>
public sealed class SetHitPoint : Component
{
    SceneObject? part;
    string hitPoint = "", bossHitPoint = "";

    public bool isBigBoss { get; set; }

    /// <summary>The marker of the part, another one for a boss.</summary>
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
