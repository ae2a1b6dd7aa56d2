namespace Baker.Portraits;

/// <summary>How a sleeve is cut.</summary>
enum Cut { Wide, Narrow, Short, Puffed }
