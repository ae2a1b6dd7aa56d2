// Lays a phantom's outside over all within it, before it is painted.
#queue 2490
#use Shadow
