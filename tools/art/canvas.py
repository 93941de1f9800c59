"""A sheet to draw on: shapes, light, symbols and noise. Points run right and down from the top left corner."""
import math
import random
import zlib

import cairo
import numpy

FONT = "Noto Sans CJK JP"
SYMBOLS = "FontAwesome"


def rgba(colour, alpha=1.0):
    """"#rrggbb" (or a tuple) as four numbers from 0 to 1."""
    if isinstance(colour, tuple):
        return colour[:3] + ((colour[3] if len(colour) > 3 else 1.0) * alpha,)
    return tuple(int(colour[i:i + 2], 16) / 255 for i in (1, 3, 5)) + (alpha,)


def mix(first, second, share):
    a, b = rgba(first), rgba(second)
    return tuple(x + (y - x) * share for x, y in zip(a, b))


def lighter(colour, share):
    return mix(colour, "#ffffff", share)


def darker(colour, share):
    return mix(colour, "#000000", share)


def clear(colour, alpha):
    return rgba(colour, alpha)


def _stops(gradient, colours):
    for index, colour in enumerate(colours):
        gradient.add_color_stop_rgba(index / max(1, len(colours) - 1), *rgba(colour))
    return gradient


def linear(x0, y0, x1, y1, *colours):
    return _stops(cairo.LinearGradient(x0, y0, x1, y1), colours)


def radial(x, y, radius, *colours):
    """From the centre outwards."""
    return _stops(cairo.RadialGradient(x, y, 0, x, y, radius), colours)


def add_up(rows):
    """Gives each row the sum of itself and all before it."""
    if rows[0].size < 250:
        rows.cumsum(axis=0, out=rows)
    else:       # several times as quick as numpy's own way down the columns
        for above, row in zip(rows, rows[1:]):
            row += above


def blurred(field, radius):
    """Three box blurs of a 2D or 3D field: close to a gaussian."""
    size = max(1, int(round(radius * 0.6)))
    if radius <= 0:
        return field
    for _ in range(2):
        sums = numpy.zeros((len(field) + 2 * size + 1,) + field.shape[1:], numpy.float32)
        for _ in range(3):
            sums[size + 1:-size] = field
            add_up(sums[size + 1:-size])
            sums[-size:] = sums[-size - 1]
            field = sums[2 * size + 1:] - sums[:-2 * size - 1]
            field /= 2 * size + 1
        field = field.swapaxes(0, 1)
    return field


def noise(width, height, cell, seed, octaves=5, gain=0.5):
    """Soft noise from 0 to 1; its largest blots are about `cell` points wide."""
    source = numpy.random.default_rng(seed)
    total, weight, strength = numpy.zeros((height, width), numpy.float32), 0.0, 1.0
    for _ in range(octaves):
        grid = source.random((int(height / cell) + 3, int(width / cell) + 3)).astype(numpy.float32)
        y, x = numpy.arange(height) / cell, numpy.arange(width) / cell
        yi, xi = y.astype(int), x.astype(int)
        fy, fx = numpy.float32(y - yi)[:, None], numpy.float32(x - xi)[None, :]
        fy, fx = fy * fy * (3 - 2 * fy), fx * fx * (3 - 2 * fx)
        rows = (grid[:, xi] * (1 - fx) + grid[:, xi + 1] * fx) * strength
        total += rows[yi] * (1 - fy) + rows[yi + 1] * fy
        weight, strength, cell = weight + strength, strength * gain, max(1.0, cell / 2)
    return total / weight


class Canvas:
    def __init__(self, width, height, seed="", scale=1.0):
        """`width` and `height` in pixels; the recipe's own points are `scale` pixels large."""
        self.surface = cairo.ImageSurface(cairo.FORMAT_ARGB32, int(width), int(height))
        self.pen = cairo.Context(self.surface)
        self.pen.scale(scale, scale)
        self.scale = scale
        self.width, self.height = width / scale, height / scale
        self.seed = zlib.crc32(str(seed).encode())
        self.random = random.Random(self.seed)

    # Paths: each begins anew.
    def box(self, x=0, y=0, width=None, height=None, cut=0, cuts=None):
        """A rectangle whose corners are cut off at 45 degrees: all, or (top left, top right, bottom right, bottom left)."""
        width = self.width - 2 * x if width is None else width
        height = self.height - 2 * y if height is None else height
        a, b, c, d = cuts or (cut, cut, cut, cut)
        r, t = x + width, y + height
        return self.shape((x + a, y), (r - b, y), (r, y + b), (r, t - c), (r - c, t), (x + d, t), (x, t - d), (x, y + a))

    def rounded(self, x, y, width, height, radius):
        pen = self.pen
        pen.new_path()
        for cx, cy, start in ((x + width - radius, y + radius, -90), (x + width - radius, y + height - radius, 0),
                              (x + radius, y + height - radius, 90), (x + radius, y + radius, 180)):
            pen.arc(cx, cy, radius, math.radians(start), math.radians(start + 90))
        pen.close_path()
        return self

    def shape(self, *points, closed=True):
        self.pen.new_path()
        for point in points:
            self.pen.line_to(*point)
        if closed:
            self.pen.close_path()
        return self

    def curve(self, *points, closed=True):
        """A smooth line through all points."""
        pen, count = self.pen, len(points)
        pen.new_path()
        pen.move_to(*points[0])
        at = (lambda i: points[i % count]) if closed else (lambda i: points[min(max(i, 0), count - 1)])
        for i in range(count if closed else count - 1):
            a, b, c, d = at(i - 1), at(i), at(i + 1), at(i + 2)
            pen.curve_to(b[0] + (c[0] - a[0]) / 6, b[1] + (c[1] - a[1]) / 6,
                         c[0] - (d[0] - b[0]) / 6, c[1] - (d[1] - b[1]) / 6, *c)
        if closed:
            pen.close_path()
        return self

    def circle(self, x, y, radius):
        return self.arc(x, y, radius, 0, 360)

    def oval(self, x, y, across, down):
        pen = self.pen
        pen.new_path()
        pen.save()
        pen.translate(x, y)
        pen.scale(across, down)
        pen.arc(0, 0, 1, 0, math.tau)
        pen.restore()
        return self

    def arc(self, x, y, radius, start, end):
        self.pen.new_path()
        self.pen.arc(x, y, radius, math.radians(start), math.radians(end))
        return self

    def star(self, x, y, outer, inner, points=5, turn=-90):
        corners = []
        for i in range(points * 2):
            angle, radius = math.radians(turn + i * 180 / points), inner if i % 2 else outer
            corners.append((x + radius * math.cos(angle), y + radius * math.sin(angle)))
        return self.shape(*corners)

    def regular(self, x, y, radius, sides, turn=-90):
        return self.shape(*((x + radius * math.cos(math.radians(turn + i * 360 / sides)),
                             y + radius * math.sin(math.radians(turn + i * 360 / sides))) for i in range(sides)))

    # Painting what was outlined. The path stays, so that calls can follow each other.
    def _source(self, paint, alpha):
        if isinstance(paint, cairo.Pattern):
            self.pen.set_source(paint)
        else:
            self.pen.set_source_rgba(*rgba(paint, alpha))

    def fill(self, paint, alpha=1.0):
        self._source(paint, alpha)
        self.pen.fill_preserve()
        return self

    def line(self, paint, width=1.0, alpha=1.0):
        self._source(paint, alpha)
        self.pen.set_line_width(width)
        self.pen.stroke_preserve()
        return self

    def glow_inside(self, colour, width, alpha=0.5):
        """Soft light along the inner edge of the path."""
        self.pen.save()
        path = self.pen.copy_path()
        self.pen.clip_preserve()
        steps = max(2, int(width))
        for step in range(steps):
            self.line(colour, 2 * width * (step + 1) / steps, alpha / steps * 1.6)
        self.pen.restore()
        self.pen.new_path()
        self.pen.append_path(path)
        return self

    # Layers: draw on a fresh canvas of the same size, then lay it over this one.
    def layer(self):
        fresh = Canvas(self.surface.get_width(), self.surface.get_height(), scale=self.scale)
        fresh.pen.set_matrix(self.pen.get_matrix())
        fresh.random = self.random
        return fresh

    def lay(self, other, alpha=1.0, blur=0, add=False):
        if blur:
            other.soften(blur * self.scale)
        self.pen.save()
        self.pen.identity_matrix()
        self.pen.set_source_surface(other.surface, 0, 0)
        self.pen.set_operator(cairo.OPERATOR_ADD if add else cairo.OPERATOR_OVER)
        self.pen.paint_with_alpha(alpha)
        self.pen.restore()
        return self

    def halo(self, other, colour, radius, alpha=1.0):
        """The outline of another layer as a soft light (or shadow) of one colour."""
        shadow = self.layer()
        field = other.field()
        cover = numpy.clip(blurred(field[:, :, 3], radius * self.scale) * alpha, 0, 1)
        shadow.put(numpy.dstack([cover * part for part in rgba(colour)[:3]] + [cover]))
        return self.lay(shadow)

    def paste(self, other, x, y, width, height):
        """Another canvas stretched into a rectangle."""
        self.pen.save()
        self.pen.translate(x, y)
        self.pen.scale(width / other.surface.get_width(), height / other.surface.get_height())
        self.pen.set_source_surface(other.surface, 0, 0)
        self.pen.get_source().set_filter(cairo.FILTER_BEST)
        self.pen.get_source().set_extend(cairo.EXTEND_PAD)
        self.pen.rectangle(0, 0, other.surface.get_width(), other.surface.get_height())
        self.pen.fill()
        self.pen.restore()
        return self

    # Letters and symbols, centred on the point.
    def text(self, words, x, y, size, paint, bold=True, family=FONT, alpha=1.0, outline=None, align=0.5):
        pen = self.pen
        pen.select_font_face(family, cairo.FONT_SLANT_NORMAL, cairo.FONT_WEIGHT_BOLD if bold else cairo.FONT_WEIGHT_NORMAL)
        pen.set_font_size(size)
        left, top, width, height, _, _ = pen.text_extents(words)
        if family == FONT:
            _, top, _, height, _, _ = pen.text_extents("H")
        pen.new_path()
        pen.move_to(x - left - width * align, y - top - height / 2)
        pen.text_path(words)
        if outline:
            pen.set_line_join(cairo.LINE_JOIN_ROUND)
            self.line(outline[0], outline[1] * 2)
        self.fill(paint, alpha)
        return self

    def symbol(self, code, x, y, size, paint, alpha=1.0, outline=None):
        return self.text(code, x, y, size, paint, bold=False, family=SYMBOLS, alpha=alpha, outline=outline)

    # Pixels.
    def pixels(self):
        """The canvas's own memory: rows of blue, green, red, alpha, premultiplied. Call surface.mark_dirty() after writing."""
        self.surface.flush()
        height, width = self.surface.get_height(), self.surface.get_width()
        rows = numpy.ndarray((height, self.surface.get_stride() // 4, 4), numpy.uint8, self.surface.get_data())
        return rows[:, :width]

    def field(self):
        """Red, green, blue, alpha from 0 to 1, premultiplied."""
        return self.pixels()[:, :, [2, 1, 0, 3]].astype(numpy.float32) / 255

    def put(self, field):
        """Takes a field as above; colours are cut to the alpha."""
        field = numpy.clip(field, 0, 1)
        field[:, :, :3] = numpy.minimum(field[:, :, :3], field[:, :, 3:])
        self.pixels()[:] = numpy.rint(field[:, :, [2, 1, 0, 3]] * 255).astype(numpy.uint8)
        self.surface.mark_dirty()
        return self

    def soften(self, radius):
        """Blurs in place; only where something is drawn, since most layers are nearly empty."""
        pixels, reach = self.pixels(), 3 * max(1, int(round(radius * 0.6)))
        rows, columns = (numpy.flatnonzero(pixels[:, :, 3].any(axis=axis)) for axis in (1, 0))
        if len(rows):
            drawn = pixels[max(0, rows[0] - reach):rows[-1] + reach + 1, max(0, columns[0] - reach):columns[-1] + reach + 1]
            drawn[:] = numpy.rint(blurred(drawn, radius))
            self.surface.mark_dirty()
        return self

    def image(self):
        from PIL import Image
        return Image.fromarray(numpy.ascontiguousarray(self.pixels()[:, :, [2, 1, 0]]))
