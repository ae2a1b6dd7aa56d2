namespace Kelto;

/// <summary>What an effect comes from.</summary>
public enum UtilitySourceType { Null, PassiveSkill, Formation }
