"""Icons from the symbol font."""
from canvas import clear, lighter, linear
from palette import *
from recipe import picture


@picture("img/icon/i-label-dot-%d.png", 12, 12, each={1: LINE, 2: AMBER})
def label_dot(c, colour):
    c.box(2, 2, 8, 8, cut=2).fill(colour)


PLAIN = {
    "plus": "\uf067", "minus": "\uf068", "close": "\uf00d", "check": "\uf00c", "setting": "\uf013", "search": "\uf002", "info": "\uf129",
    "help": "\uf128", "warning": "\uf071", "lock": "\uf023", "unlock": "\uf09c", "time": "\uf017", "refresh": "\uf021", "mail": "\uf0e0",
    "chat": "\uf075", "notice": "\uf0a1", "alarm": "\uf0f3", "list": "\uf03a", "grid": "\uf00a", "map": "\uf279", "home": "\uf015",
    "user": "\uf007", "users": "\uf0c0", "add-user": "\uf234", "trophy": "\uf091", "gift": "\uf06b", "shop": "\uf07a", "mission": "\uf046",
    "research": "\uf0c3", "build": "\uf275", "repair": "\uf0ad", "fleet": "\uf135", "hero": "\uf2be", "attack": "\uf05b", "defence": "\uf132",
    "planet": "\uf0ac", "copy": "\uf0c5", "edit": "\uf040", "delete": "\uf1f8", "share": "\uf064", "sound": "\uf028", "music": "\uf001",
    "eye": "\uf06e", "swap": "\uf0ec", "up": "\uf062", "down": "\uf063", "left": "\uf060", "right": "\uf061", "exit": "\uf08b", "menu": "\uf0c9",
    "calendar": "\uf073", "chart": "\uf080", "heart": "\uf004", "flag": "\uf024", "bolt": "\uf0e7", "play": "\uf04b", "pause": "\uf04c",
    "ranking": "\uf201", "link": "\uf0c1", "sort": "\uf0dc", "filter": "\uf0b0", "ban": "\uf05e", "guild": "\uf0e8", "war": "\uf1e2",
}


@picture("img/icon/i-%s.png", 40, 40, each=PLAIN)
def plain(c, code):
    c.symbol(code, 20, 20, 27 if code != "\uf129" else 30, linear(0, 6, 0, 34, WHITE, MIST), outline=(clear(NIGHT, 0.55), 1.2))
