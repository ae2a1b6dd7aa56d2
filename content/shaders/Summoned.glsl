// What an ultimate calls up. It is drawn after those who fight, or they would shine through it as through scenery, and keeps its colours in the light of the blow as they do.
#define SMALL
#queue 2300
#use Toon
