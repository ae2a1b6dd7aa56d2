namespace Baker.Portraits;

/// <summary>Cut of a sleeve, as named in the attribute "cut".</summary>
enum Cut { Wide, Narrow, Short, Puffed }
