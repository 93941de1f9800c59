"""Icons from the symbol font."""
from canvas import clear, lighter, linear
from palette import *
from recipe import picture


@picture("img/icon/i-label-dot-%d.png", 12, 12, each={1: LINE, 2: AMBER})
def label_dot(c, colour):
    c.box(2, 2, 8, 8, cut=2).fill(colour)


PLAIN = {
    "plus": "\uf067", "check": "\uf00c", "setting": "\uf013", "search": "\uf002", "info": "\uf129", "help": "\uf128", "warning": "\uf071",
    "lock": "\uf023", "time": "\uf017", "refresh": "\uf021", "chat": "\uf075", "alarm": "\uf0f3", "list": "\uf03a", "map": "\uf279",
    "user": "\uf007", "users": "\uf0c0", "add-user": "\uf234", "trophy": "\uf091", "gift": "\uf06b", "shop": "\uf07a", "research": "\uf0c3",
    "build": "\uf275", "repair": "\uf0ad", "fleet": "\uf135", "hero": "\uf2be", "attack": "\uf05b", "defence": "\uf132", "planet": "\uf0ac",
    "delete": "\uf1f8", "sound": "\uf028", "music": "\uf001", "eye": "\uf06e", "swap": "\uf0ec", "up": "\uf062", "down": "\uf063",
    "right": "\uf061", "exit": "\uf08b", "heart": "\uf004", "flag": "\uf024", "bolt": "\uf0e7", "pause": "\uf04c", "ranking": "\uf201",
    "link": "\uf0c1", "sort": "\uf0dc", "ban": "\uf05e",
}


@picture("img/icon/i-%s.png", 40, 40, each=PLAIN)
def plain(c, code):
    c.symbol(code, 20, 20, 27 if code != "\uf129" else 30, linear(0, 6, 0, 34, WHITE, MIST), outline=(clear(NIGHT, 0.55), 1.2))


RESULTS = {name: (PLAIN[name], CYAN) for name in ("build", "research", "planet", "fleet", "repair", "swap", "flag")}
RESULTS.update({name: (PLAIN[name], AMBER) for name in ("shop", "gift", "trophy")})
RESULTS.update(done=(PLAIN["check"], GREEN), friend=(PLAIN["users"], GREEN), formation=("\uf0e8", CYAN),
               level=("\uf102", AMBER), chip=("\uf2db", VIOLET), exter=("\uf1b2", VIOLET))


@picture("img/result/%s.png", 128, 128, each=RESULTS)
def result_emblem(c, code, colour):
    """Stands for a result that brings no picture of its own."""
    c.regular(64, 64, 61, 6).fill(linear(0, 0, 0, 128, STEEL, NIGHT)).glow_inside(colour, 16, 0.55).line(colour, 2.5)
    c.regular(64, 64, 52, 6).line(lighter(colour, 0.5), 1, 0.45)
    c.symbol(code, 64, 64, 54, linear(0, 36, 0, 92, WHITE, colour), outline=(clear(NIGHT, 0.6), 2))
