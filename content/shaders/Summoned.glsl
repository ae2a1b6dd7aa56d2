// Objects that an ultimate creates. They are rendered after the units. Otherwise, units would shine through them as through scenery.
#define SMALL
#queue 2300
#use Toon
