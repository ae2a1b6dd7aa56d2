namespace Engine;

/// <summary>The base of records that come in several types, each of which content writes under its own name.</summary>
public abstract class AuthoredRecord;
