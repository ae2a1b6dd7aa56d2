// Walls that windows and doors cut: after the holes, before all that stands in the room.
#define SMALL
#queue 1600
#use Toon
