// Solid things whose upper side shows a painting.
#define PAINTED
#use Toon
