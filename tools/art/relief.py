"""A body seen from above as heights, colours and lights, that can be drawn from any side."""
import math

import cairo
import numpy

from canvas import Canvas, blurred, rgba

SUN = (-0.55, -0.45, 0.70)      # towards the light, seen from above: from the upper left


class Relief:
    def __init__(self, width, length, seed=""):
        self.width, self.length = width, length
        self.height = numpy.zeros((length, width), numpy.float32)
        self.colour = numpy.zeros((length, width, 3), numpy.float32)
        self.light = numpy.zeros((length, width, 3), numpy.float32)
        self.random = Canvas(1, 1, seed=seed).random

    def _mask(self, draw, mirror=True):
        stencil = Canvas(self.width, self.length)
        draw(stencil)
        mask = stencil.pixels()[:, :, 3] / numpy.float32(255)
        return numpy.maximum(mask, mask[:, ::-1]) if mirror else mask

    def _on_body(self, draw, strength, mirror):
        """The points of the body that a drawing covers, and how much of each."""
        mask = self._mask(draw, mirror)
        where = numpy.nonzero((mask > 0) & (self.height > 0))
        return where, mask[where][:, None] * strength

    def add(self, draw, height, colour, bevel=5, base=0.0, mirror=True):
        """A part as outlined by draw(canvas): its top at `height`, its rim sloping over `bevel` points."""
        mask = self._mask(draw, mirror)
        rise = numpy.clip((blurred(mask, bevel) - 0.42) * 2.1, 0, 1) if bevel else mask
        top = numpy.where(mask > 0.5, base + (height - base) * (0.3 + 0.7 * numpy.sqrt(rise)), 0)
        higher = top > self.height
        self.height = numpy.where(higher, top, self.height)
        self.colour[higher] = rgba(colour)[:3]
        return self

    def paint(self, draw, colour, strength=1.0, mirror=True):
        """Colours what is there already."""
        where, share = self._on_body(draw, strength, mirror)
        self.colour[where] += (numpy.array(rgba(colour)[:3]) - self.colour[where]) * share
        return self

    def carve(self, draw, depth, mirror=True):
        self.height = numpy.where(self.height > 0, numpy.maximum(0.5, self.height - self._mask(draw, mirror) * depth), 0)
        return self

    def shine(self, draw, colour, strength=1.0, mirror=True):
        where, share = self._on_body(draw, strength, mirror)
        self.light[where] += share * numpy.array(rgba(colour)[:3])
        return self

    def lit(self, turn):
        """The colours of the surface under the sun, for a body turned by `turn` degrees."""
        soft = blurred(self.height, 0.8)
        down, right = numpy.gradient(soft)
        cos, sin = math.cos(math.radians(-turn)), math.sin(math.radians(-turn))
        sun = (SUN[0] * cos - SUN[1] * sin, SUN[0] * sin + SUN[1] * cos, SUN[2])
        length = numpy.sqrt(down ** 2 + right ** 2 + 1)
        shade = numpy.clip((-right * sun[0] - down * sun[1] + sun[2]) / length, 0, 1.3)
        hollow = numpy.clip(1 - (blurred(self.height, 7) - self.height) * 0.05, 0.45, 1.12)
        colour = self.colour * ((0.16 + 1.25 * shade) * hollow)[:, :, None]
        gleam = numpy.clip(shade - 0.82, 0, 1)[:, :, None] ** 2 * 4
        return numpy.clip(colour + gleam * 0.5, 0, 1)

    def seen(self, canvas, x, y, size, turn=0.0, pitch=50.0, tall=1.0, glow=6):
        """Draws the body with its middle at (x, y): `turn` degrees clockwise, seen from `pitch` degrees above, 90 = straight down."""
        top = self.lit(turn)
        surface, walls, lights = _bytes(top), _bytes(top * 0.42), _bytes(self.light)
        glowing = self.light.max(axis=2) > 0.02
        squash, lift = math.sin(math.radians(pitch)), math.cos(math.radians(pitch)) * tall
        highest = float(self.height.max())
        slices = max(1, int(highest * size * canvas.scale * lift * 1.5) + 1) if lift > 0.01 else 1
        solid, lamps = canvas.layer(), canvas.layer()
        for index in range(slices):
            low, high = highest * index / slices, highest * (index + 1) / slices
            inside = self.height > low
            wall = (self.height >= high) & (index < slices - 1)
            where = (x, y - low * size * lift, size, turn, squash)
            self._place(solid, numpy.where(wall, walls, surface), inside, *where)
            if index:
                self._place(lamps, surface, inside, *where, erase=True)
            lit = inside & glowing & ~wall
            if lit.any():
                self._place(lamps, lights, lit, *where)
        canvas.lay(solid)
        if glow:
            canvas.lay(lamps.layer().lay(lamps), 0.9, blur=glow, add=True)
        canvas.lay(lamps, add=True)
        return canvas

    def _place(self, canvas, colours, inside, x, y, size, turn, squash, erase=False):
        source = Canvas(self.width, self.length)
        numpy.multiply(colours, inside, out=_whole(source.pixels()))
        source.surface.mark_dirty()
        pen = canvas.pen
        pen.save()
        pen.translate(x, y)
        pen.scale(1, squash)
        pen.rotate(math.radians(turn))
        pen.scale(size, size)
        pen.translate(-self.width / 2, -self.length / 2)
        pen.set_source_surface(source.surface, 0, 0)
        pen.get_source().set_filter(cairo.FILTER_GOOD)
        pen.set_operator(cairo.OPERATOR_DEST_OUT if erase else cairo.OPERATOR_OVER)
        pen.paint()
        pen.restore()


def _whole(pixels):
    """Each pixel as one number."""
    return pixels.view(numpy.uint32)[:, :, 0]


def _bytes(colours):
    """Opaque pixels in the order of the canvas."""
    whole = numpy.dstack([colours[:, :, ::-1], numpy.ones(colours.shape[:2])])
    return _whole((numpy.clip(whole, 0, 1) * 255).astype(numpy.uint8))
