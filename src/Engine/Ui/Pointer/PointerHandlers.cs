namespace Engine;

// Components implement these interfaces to receive pointer events of their object and its children. A child with a listener for the same event receives it
// instead.
// Enter and exit events go to the object under the pointer and all its parents.

public interface IPointerDown { void OnPointerDown(PointerEvent pointer); }

/// <summary>Sent when the pointer is released, wherever it is, or earlier when a parent starts to be dragged.</summary>
public interface IPointerUp { void OnPointerUp(PointerEvent pointer); }

/// <summary>Sent when the pointer is pressed and released on the same object, without a drag.</summary>
public interface IPointerClick { void OnPointerClick(PointerEvent pointer); }

public interface IPointerEnter { void OnPointerEnter(PointerEvent pointer); }

public interface IPointerExit { void OnPointerExit(PointerEvent pointer); }

/// <summary>Sent for each movement after the press has become a drag.</summary>
public interface IDrag { void OnDrag(PointerEvent pointer); }

/// <summary>Sent when a drag starts. The component must also implement <see cref="IDrag"/>.</summary>
public interface IDragBegin { void OnDragBegin(PointerEvent pointer); }

/// <summary>Sent when a drag ends. The component must also implement <see cref="IDrag"/>.</summary>
public interface IDragEnd { void OnDragEnd(PointerEvent pointer); }

public interface IScroll { void OnScroll(PointerEvent pointer); }
