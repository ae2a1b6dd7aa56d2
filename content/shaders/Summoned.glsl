// What an ultimate calls up. It is drawn after those who fight, or they would shine through it as through scenery.
#queue 2300
#use Toon
