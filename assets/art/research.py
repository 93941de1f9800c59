"""The research screens."""
from palette import *
from recipe import picture


@picture("img/ui/chosen-frame.png", 100, 100)
def chosen_frame(c):
    c.box(2, 2, 96, 96, cuts=(0, 10, 0, 10)).line(CYAN, 3)
