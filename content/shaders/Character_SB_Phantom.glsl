#use Phantom
