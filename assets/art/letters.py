"""Bitmap fonts: digits and signs for counts and damage, Latin letters for short words in the battle."""
import math

from canvas import FONT, Canvas, clear, darker, lighter, linear
from palette import *
from recipe import bitmap_font

import cairo

DIGITS = " 0123456789+-.,:/%x"
WORDS = DIGITS + "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz!?'()&#*"


def font(path, size, colour, edge, letters=DIGITS, symbols=""):
    """A bold face with a bright upper half and a dark edge, in rows on one page."""
    rim, line, page_width = max(2, size // 11), int(size * 1.3), 512

    def make():
        measure = Canvas(8, 8).pen
        measure.select_font_face(FONT, cairo.FONT_SLANT_NORMAL, cairo.FONT_WEIGHT_BOLD)
        measure.set_font_size(size)
        rows, x, y = [], 2, 2
        for letter in letters:
            left, _, width, _, advance, _ = measure.text_extents(letter)
            cell = int(math.ceil(width)) + 2 * rim + 2
            if x + cell + 2 > page_width:
                x, y = 2, y + line + 2
            rows.append((letter, x, y, cell, left, advance))
            x += cell + 2
        height = y + line + 2
        page = Canvas(page_width, height)
        text = ['info face="%s" size=%d bold=1 italic=0 charset="" unicode=1 stretchH=100 smooth=1 aa=1 padding=0,0,0,0 spacing=2,2' % (path[6:-4], size),
                "common lineHeight=%d base=%d scaleW=%d scaleH=%d pages=1 packed=0" % (line, int(size * 1.0) + rim, page_width, height),
                'page id=0 file="%s.png"' % path[6:-4], "chars count=%d" % len(rows)]
        for letter, x, y, cell, left, advance in rows:
            baseline = y + int(size * 1.0)
            page.pen.select_font_face(FONT, cairo.FONT_SLANT_NORMAL, cairo.FONT_WEIGHT_BOLD)
            page.pen.set_font_size(size)
            page.pen.new_path()
            page.pen.move_to(x + rim + 1 - left, baseline)
            page.pen.text_path(letter)
            page.pen.set_line_join(cairo.LINE_JOIN_ROUND)
            page.line(edge, rim * 2).fill(linear(0, baseline - size * 0.75, 0, baseline, lighter(colour, 0.65), colour, darker(colour, 0.12)))
            text.append("char id=%d x=%d y=%d width=%d height=%d xoffset=%d yoffset=0 xadvance=%d page=0 chnl=15"
                        % (ord(letter), x, y, cell, line, round(left) - rim - 1, round(advance)))
        return "\n".join(text) + "\n", page
    bitmap_font(path, make)


font("fonts/bm_text_state.fnt", 30, "#ff8a5c", "#2a0a06", WORDS)   # damage, "miss"
font("fonts/bm_num_ex.fnt", 30, "#6fe39a", "#04240f")              # gains
font("fonts/bm_num.fnt", 24, "#e8f3ff", "#0a1728")                 # counts of ships
font("fonts/bm_ships.fnt", 16, "#e8f3ff", "#0a1728")               # above a fleet in battle
font("fonts/bm_num_big.fnt", 48, AMBER, "#2b1800")                 # prizes, levels
font("fonts/bm_text.fnt", 30, "#bfe9ff", "#0a2036", WORDS)
