namespace Kelto;

/// <summary>Origin of an effect. <c>Null</c> stands for all other origins.</summary>
public enum UtilitySourceType { Null, PassiveSkill, Formation }
