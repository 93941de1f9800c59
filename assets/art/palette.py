"""The colours of the whole game: dark blue steel, one cyan accent, one amber accent."""

NIGHT = "#060b13"       # behind everything
DEEP = "#0c1624"        # sunken fields, list backgrounds
PANEL = "#14233a"       # popups
STEEL = "#24405f"       # buttons, raised parts
STEEL_LIGHT = "#3d6288"
LINE = "#6f97bd"        # thin light lines
MIST = "#a9c3da"        # quiet text and symbols
WHITE = "#eef6ff"

CYAN = "#4fd3ff"        # what is active or can be touched
AMBER = "#ffb648"       # what matters: rewards, prices, confirmation

GREEN = "#58d68d"
RED = "#ff5a50"
VIOLET = "#b583ff"
GREY = "#6d7b8a"

# Grades, levels of rarity and league groups, from the lowest up.
GRADES = ["#7f8fa0", "#5fc98a", "#4aa8ff", "#b07cff", "#ffb648", "#ff5f57", "#ff9ee8", "#8ff4ff", "#ffe9a8", "#ffffff"]

# The races: hull, light, sign.
RACES = {
    1: {"hull": "#8ba3c4", "dark": "#22344f", "light": "#4fd3ff", "trim": "#d7e4f2"},
    2: {"hull": "#93a596", "dark": "#2b3f38", "light": "#ffb648", "trim": "#cfe3d2"},
    3: {"hull": "#a58a7c", "dark": "#3a2622", "light": "#ff6a4a", "trim": "#e8cdb8"},    # pirates
}
