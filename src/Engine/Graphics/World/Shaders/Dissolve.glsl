// A character that dissolves into ash. _DissolveValue is 1 for a complete character and 0 for an invisible one.
#define DISSOLVE
#use Figure
