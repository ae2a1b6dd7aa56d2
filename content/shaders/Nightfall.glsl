// Darkens the scenery. Units are rendered later and keep their light.
#use Sky
#queue 2100
#blend alpha
