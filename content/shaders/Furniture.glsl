// Much of it stands in a room, one piece before the other.
#define SMALL
#use Toon
