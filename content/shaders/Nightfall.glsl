// Evening over the scenery. Those who fight are drawn after it and keep their light.
#use Sky
#queue 2100
#blend alpha
