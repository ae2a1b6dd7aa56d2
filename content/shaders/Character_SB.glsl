#use Figure
