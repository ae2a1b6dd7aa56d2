#use Dissolve
