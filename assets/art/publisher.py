"""The signs of the publisher edition's two ways to sign in."""
from canvas import darker, linear
from palette import *
from recipe import picture


@picture("img/icon/i-provider-%s.png", 52, 52, each={"qq": ("\uf075", "#2f8fe0"), "wechat": ("\uf086", "#35b558")})
def provider(c, symbol, colour):
    c.rounded(2, 2, 48, 48, 10).fill(linear(0, 0, 0, 52, colour, darker(colour, 0.35)))
    c.symbol(symbol, 26, 26, 28, WHITE)
