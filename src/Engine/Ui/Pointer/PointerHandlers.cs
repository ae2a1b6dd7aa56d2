namespace Engine;

// A component that has one of these hears of the pointer when its object is touched, or an object below it on which nothing hears the same.
// Entering and leaving are told to the touched object and all above it.

public interface IPointerDown { void OnPointerDown(PointerEvent pointer); }

/// <summary>Where it went down, wherever it is lifted; earlier when something above begins to be dragged.</summary>
public interface IPointerUp { void OnPointerUp(PointerEvent pointer); }

/// <summary>Down and up on the same object, without a drag between them.</summary>
public interface IPointerClick { void OnPointerClick(PointerEvent pointer); }

public interface IPointerEnter { void OnPointerEnter(PointerEvent pointer); }

public interface IPointerExit { void OnPointerExit(PointerEvent pointer); }

/// <summary>Each movement once it has become a drag.</summary>
public interface IDrag { void OnDrag(PointerEvent pointer); }

/// <summary>Only together with <see cref="IDrag"/>.</summary>
public interface IDragBegin { void OnDragBegin(PointerEvent pointer); }

/// <summary>Only together with <see cref="IDrag"/>.</summary>
public interface IDragEnd { void OnDragEnd(PointerEvent pointer); }

public interface IScroll { void OnScroll(PointerEvent pointer); }
