// What lies outside of a room. It is drawn first, to be seen through the windows.
#queue 1100
#use Toon
