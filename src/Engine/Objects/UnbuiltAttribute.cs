namespace Engine;

/// <summary>Marks what is called already but whose own work is still to come: it does the least that lets its caller go on.</summary>
[AttributeUsage(AttributeTargets.All)]
public sealed class UnbuiltAttribute : Attribute;
