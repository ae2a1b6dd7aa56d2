// Writes the depth of a phantom's surface, so that its inner parts are not visible.
#queue 2490
#use Shadow
