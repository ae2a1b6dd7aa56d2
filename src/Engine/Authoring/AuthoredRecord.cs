namespace Engine;

/// <summary>Base class of settings objects that have several types. In content files, the name of the XML element selects the type.</summary>
public abstract class AuthoredRecord;
