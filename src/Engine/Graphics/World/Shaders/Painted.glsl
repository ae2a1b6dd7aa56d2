// Solid things whose upper side shows a painting. They can give way to whoever is behind them.
#define PAINTED
#define FADING
#use Toon
