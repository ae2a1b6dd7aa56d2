namespace Engine;

/// <summary>Base class of settings objects that exist in several types. Content uses the name of the type as an element.</summary>
public abstract class AuthoredRecord;
