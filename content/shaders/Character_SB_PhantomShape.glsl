// Writes the depth of the transparent unit first, so that its inner surfaces are invisible.
#queue 2490
#use Shadow
