// A figure that falls to ash, from whole at a _DissolveValue of 1 to nothing at 0.
#define DISSOLVE
#use Figure
