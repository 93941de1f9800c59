"""Figures in the round: surfaces of many points, turned as one likes, under a key light, its shadows and a coloured light from behind."""
from dataclasses import dataclass
import math

import numpy

from canvas import Canvas, blurred, rgba

KEY = (-0.52, -0.50, 0.69)      # towards the light, y down and z to the viewer
LENS = 900      # how far away the viewer stands
WARM, COOL = numpy.array([1.06, 1.0, 0.93], numpy.float32), numpy.array([0.62, 0.74, 1.0], numpy.float32)


def through(*pairs):
    """A smooth function through (x, value) pairs."""
    xs, ys = (numpy.array(part, numpy.float32) for part in zip(*pairs))
    slopes = numpy.gradient(ys, xs)

    def value(x):
        x = numpy.clip(x, xs[0], xs[-1])
        i = numpy.clip(numpy.searchsorted(xs, x, side="right") - 1, 0, len(xs) - 2)
        wide = xs[i + 1] - xs[i]
        t = (x - xs[i]) / wide
        return ((1 + 2 * t) * (1 - t) ** 2 * ys[i] + t * (1 - t) ** 2 * wide * slopes[i] + t * t * (3 - 2 * t) * ys[i + 1] + t * t * (t - 1) * wide * slopes[i + 1]).astype(numpy.float32)
    return value


def step(low, high, x):
    """From 0 to 1 without a corner."""
    t = numpy.clip((x - low) / (high - low), 0, 1)
    return t * t * (3 - 2 * t)


def turned(points, yaw=0.0, pitch=0.0, roll=0.0, pivot=(0, 0, 0), shape=None):
    """Degrees: to the viewer's right, down, clockwise. `shape` changes the points before."""
    if shape:
        points = shape(points)
    a, b, c = (math.radians(angle) for angle in (yaw, pitch, roll))
    about_y = [[math.cos(a), 0, math.sin(a)], [0, 1, 0], [-math.sin(a), 0, math.cos(a)]]
    about_x = [[1, 0, 0], [0, math.cos(b), math.sin(b)], [0, -math.sin(b), math.cos(b)]]
    about_z = [[math.cos(c), -math.sin(c), 0], [math.sin(c), math.cos(c), 0], [0, 0, 1]]
    matrix = numpy.array(about_z) @ numpy.array(about_x) @ numpy.array(about_y)
    return points @ matrix.T.astype(numpy.float32) + (pivot - matrix @ pivot).astype(numpy.float32)


def points(x, y, z):
    """Rows and columns of points; what is the same in a row or a column may be given once."""
    return numpy.stack(numpy.broadcast_arrays(x, y, z), axis=-1).astype(numpy.float32, copy=False)


def crossed(a, b):
    x, y, z = a[..., 0], a[..., 1], a[..., 2]
    u, v, w = b[..., 0], b[..., 1], b[..., 2]
    return numpy.stack([y * w - z * v, z * u - x * w, x * v - y * u], axis=-1)


def rgb(colour):
    """To calculate with."""
    return numpy.array(rgba(colour)[:3], numpy.float32)


def unit(vectors):
    return vectors / (numpy.sqrt(numpy.einsum("...i,...i", vectors, vectors))[..., None] + 1e-9)


class Texture:
    """A canvas in the figure's own units, that surfaces take their colours from."""
    def __init__(self, left, top, right, bottom, fine):
        self.left, self.top, self.fine = left, top, fine
        self.canvas = Canvas(math.ceil((right - left) * fine), math.ceil((bottom - top) * fine), scale=fine)
        self.canvas.pen.translate(-left, -top)

    def unrolled(self):
        """For a surface with a point for each of its pixels: x of the columns, y of the rows, the colours, and how far each is covered."""
        field = self.canvas.field()
        cover = field[:, :, 3]
        x, y = (start + (numpy.arange(count, dtype=numpy.float32) + 0.5) / self.fine for start, count in zip((self.left, self.top), cover.shape[::-1]))
        return x[None, :], y[:, None], field[:, :, :3] / numpy.maximum(cover, 0.01)[:, :, None], cover

    def at(self, x, y):
        """The colours at any points."""
        field = self.canvas.field()
        h, w = field.shape[:2]
        i = numpy.clip((x - self.left) * self.fine, 0, w - 1).astype(numpy.int32)
        j = numpy.clip((y - self.top) * self.fine, 0, h - 1).astype(numpy.int32)
        return field.reshape(-1, 4)[:, :3].take(j * w + i, axis=0)


@dataclass
class Part:
    """A surface of a figure. What it looks like is worked out only for the points that are seen in the end."""
    surface: numpy.ndarray
    colour: numpy.ndarray
    keep: numpy.ndarray     # which points there are; None for all
    matter: tuple           # gloss, strands, skin, glow
    outward: int            # 1, or -1 where rows and columns run the other way round
    both: bool              # seen from both sides

    def seen(self, index, spots):
        """Place, direction away from the surface and along its columns, colour and matter of some points. `spots` are the pixels' middles that they are seen at."""
        h, w = self.surface.shape[:2]
        flat, paint, row, column = self.surface.reshape(-1, 3), self.colour.reshape(-1, 3), index // w, index % w
        place = flat[index]
        along = flat[numpy.minimum(row + 1, h - 1) * w + column] - flat[numpy.maximum(row - 1, 0) * w + column]
        across = flat[row * w + numpy.minimum(column + 1, w - 1)] - flat[row * w + numpy.maximum(column - 1, 0)]
        normal, colour = crossed(along, across), paint[index]
        # A pixel's middle lies beside the point: mix in what the next row and the next column are painted with.
        right, down = (spots / (1 + place[:, 2:] / LENS) - place[:, :2]).T
        for way, far in ((right * across[:, 1] - down * across[:, 0], w), (down * along[:, 0] - right * along[:, 1], 1)):
            share = numpy.clip(2 * way / (normal[:, 2] + 1e-9), -0.5, 0.5)
            beside = paint.take(index + numpy.where(share > 0, far, -far), axis=0, mode="clip")
            colour = colour + (beside - colour) * numpy.abs(share)[:, None]
        normal = unit(normal) * numpy.float32(self.outward)
        turned_away = normal[:, 2:] < 0
        if self.both:       # its other side lies in the dark
            normal, colour = numpy.where(turned_away, -normal, normal), numpy.where(turned_away, colour * 0.55, colour)
        matter = [numpy.broadcast_to(numpy.asarray(kind, numpy.float32), (h, w))[row, column] for kind in self.matter]
        return [place, normal, unit(along), colour, numpy.stack(matter, axis=1)]


class Figure:
    def __init__(self, fine):
        self.fine = fine        # pixels to a unit; surfaces have more points than that
        self.parts = []

    def grid(self, across, down, spread=1.04):
        """A row and a column that run from 0 to 1 over a surface about so many units wide and high."""
        h, w = (max(8, int(length * self.fine * spread)) for length in (down, across))
        return numpy.linspace(0, 1, w, dtype=numpy.float32)[None, :], numpy.linspace(0, 1, h, dtype=numpy.float32)[:, None]

    def add(self, surface, colour, keep=None, gloss=0.12, strands=0.0, skin=0.0, glow=0.0, both=False, inside=None, turn=None):
        """A surface of rows and columns of points. `strands` shine like hair along the columns, `skin` lets light through, `glow` needs none."""
        if inside is None:
            inside = surface.reshape(-1, 3).mean(axis=0)
        if turn:
            surface, inside = turned(surface, **turn), turned(numpy.asarray(inside, numpy.float32), **turn)
        coarse = surface[::5, ::5]       # tells on which side of it the outside is
        away = crossed(numpy.gradient(coarse, axis=0), numpy.gradient(coarse, axis=1)) * (coarse - numpy.broadcast_to(inside, surface.shape)[::5, ::5])
        colour = rgb(colour) if isinstance(colour, (str, tuple)) else colour
        self.parts.append(Part(surface, numpy.broadcast_to(colour, surface.shape), keep, (gloss, strands, skin, glow), -1 if away.sum() < 0 else 1, both))

    def ball(self, centre, radii, colour, **how):
        """`how` is that of add()."""
        u, v = self.grid(2 * math.pi * max(radii[0], radii[2]), 3.2 * max(radii))
        a, b = (u - 0.5) * 2 * math.pi, v * math.pi
        surface = points(centre[0] + radii[0] * numpy.sin(a) * numpy.sin(b), centre[1] - radii[1] * numpy.cos(b), centre[2] + radii[2] * numpy.cos(a) * numpy.sin(b))
        self.add(surface, colour, **how)

    def tube(self, line, radius, colour, **how):
        """Along a smooth line through points; the radius may be a list, one for each."""
        line = numpy.array(line, numpy.float32)
        stops = numpy.linspace(0, 1, len(line))
        length = numpy.linalg.norm(numpy.diff(line, axis=0), axis=1).sum()
        thick = numpy.broadcast_to(numpy.asarray(radius, numpy.float32), (len(line),))
        u, v = self.grid(7 * float(thick.max()) + 1, float(length) * 1.2)
        at = v[:, 0]
        path = numpy.stack([through(*zip(stops, line[:, part]))(at) for part in range(3)], axis=1)
        wide = through(*zip(stops, thick))(at)[:, None, None]
        way = numpy.gradient(path, axis=0)
        side = unit(numpy.cross(unit(way), numpy.array([0.02, 0.1, 1], numpy.float32)))
        front = numpy.cross(side, unit(way))
        angle = (u * 2 * math.pi)[:, :, None]
        surface = path[:, None] + (side[:, None] * numpy.cos(angle) + front[:, None] * numpy.sin(angle)) * wide
        self.add(surface.astype(numpy.float32), colour, inside=path[:, None], **how)

    def _front(self, w, h, left, top, fine):
        """Which pixels of a picture are covered, and by what: places, directions, colours and matter."""
        starts = numpy.cumsum([0] + [part.surface.shape[0] * part.surface.shape[1] for part in self.parts])
        spots, depths, names = [], [], []
        for part, start in zip(self.parts, starts):
            place = part.surface.reshape(-1, 3)
            large = (1 + place[:, 2] / LENS) * numpy.float32(fine)
            i, j = (place[:, 0] * large + left).astype(numpy.int32), (place[:, 1] * large + top).astype(numpy.int32)
            inside = (i >= 0) & (i < w) & (j >= 0) & (j < h)
            if part.keep is not None:
                inside &= numpy.broadcast_to(part.keep, part.surface.shape[:2]).reshape(-1)
            inside = numpy.flatnonzero(inside)
            spots.append(j[inside] * w + i[inside])
            depths.append((place[inside, 2] * 120).clip(-32000, 32000).astype(numpy.int16))
            names.append((inside + start).astype(numpy.int32))
        spots, depths, names = (numpy.concatenate(each) for each in (spots, depths, names))
        order = numpy.argsort(depths, kind="stable")        # quick for such small numbers
        front, deep = numpy.full(w * h, -1, numpy.int32), numpy.full(w * h, -32768, numpy.int32)
        front[spots[order]], deep[spots[order]] = names[order], depths[order]
        front, deep = front.reshape(h, w), deep.reshape(h, w)
        for _ in range(2):       # where a steep surface left gaps, one sees what lies behind, or nothing: close them
            for way in ((0, 1), (1, 0), (1, 1), (1, -1)):
                back = (-way[0], -way[1])
                near_one, near_other = numpy.roll(deep, way, (0, 1)), numpy.roll(deep, back, (0, 1))
                gaps = numpy.nonzero(numpy.minimum(near_one, near_other) > deep + 180)
                first = near_one[gaps] < near_other[gaps]
                beside = tuple((at - numpy.where(first, by, -by)) % size for at, by, size in zip(gaps, way, (h, w)))
                front[gaps], deep[gaps] = front[beside], deep[beside]
        rows, columns = numpy.nonzero(front >= 0)
        seen = front[rows, columns]
        spots = (numpy.stack([columns - left, rows - top], axis=1).astype(numpy.float32) + 0.5) / numpy.float32(fine)
        owner = numpy.searchsorted(starts, seen, side="right") - 1
        place, normal, along, colour, matter = (numpy.empty((len(seen), count), numpy.float32) for count in (3, 3, 3, 3, 4))
        for number in numpy.unique(owner):
            mine = numpy.flatnonzero(owner == number)
            for whole, part in zip((place, normal, along, colour, matter), self.parts[number].seen(seen[mine] - starts[number], spots[mine])):
                whole[mine] = part
        return rows, columns, place, normal, along, colour, matter

    def _shadows(self, place, sun):
        """How much of the light each place doesn't get."""
        right = unit(numpy.cross(sun, (0, 1, 0)).astype(numpy.float32))
        below = numpy.cross(sun, right)
        cell = 1.1
        spot = lambda points: (numpy.clip((points @ right / cell + 180), 0, 359).astype(numpy.int32), numpy.clip((points @ below / cell + 180), 0, 359).astype(numpy.int32))
        sample = numpy.concatenate([part.surface[::2, ::2][slice(None) if part.keep is None else numpy.broadcast_to(part.keep, part.surface.shape[:2])[::2, ::2]].reshape(-1, 3) for part in self.parts])
        a, b = spot(sample)
        high = sample @ sun
        order = numpy.argsort((high * 120).clip(-32000, 32000).astype(numpy.int16), kind="stable")
        depth = numpy.full((360, 360), -1e3, numpy.float32)
        depth[b[order], a[order]] = high[order]
        a, b = spot(place)
        dark = numpy.zeros(len(place), numpy.float32)
        mine = place @ sun
        for da, db in ((0, 0), (1, 0), (-1, 0), (0, 1), (0, -1)):
            over = depth[numpy.clip(b + db, 0, 359), numpy.clip(a + da, 0, 359)] - mine
            dark += step(2.2, 5.0, over) / 5
        return dark

    def drawn(self, canvas, x, y, size, rim):
        """Puts the figure on the canvas, its origin at (x, y); `rim` is the colour of the light from behind, on the right."""
        scale = canvas.pen.user_to_device_distance(size, 0)[0]
        extra = max(1, int(round(self.fine / scale)))
        fine = scale * extra
        w, h = canvas.surface.get_width() * extra, canvas.surface.get_height() * extra
        left, top = (at * extra for at in canvas.pen.user_to_device(x, y))
        rows, columns, place, normal, along, colour, matter = self._front(w, h, left, top, fine)
        if not len(rows):
            return canvas
        gloss, strands, skin, glow = (matter[:, kind] for kind in range(4))
        sun = unit(numpy.array(KEY, numpy.float32))

        def softened(values, radius, among=1.0):
            """Blurred over what is covered, or only among some of it, on half as many rows and columns."""
            picture = numpy.zeros((2, h // 2 + 1, w // 2 + 1), numpy.float32)
            picture[0, rows // 2, columns // 2], picture[1, rows // 2, columns // 2] = values * among, among
            top, whole = (blurred(each, radius * fine / 2) for each in picture)
            return (top / (whole + 1e-6))[rows // 2, columns // 2]
        facing = normal @ sun
        dark = softened(self._shadows(place, sun) * step(0.05, 0.35, facing), 1.0)
        # Hollows get less of the light around.
        hollow = numpy.clip(1 - (softened(place[:, 2] + 100, 5.0) - place[:, 2] - 100) * 0.030, 0.45, 1.1)

        through_skin = skin * 0.45
        lit = numpy.clip((facing + through_skin) / (1 + through_skin), 0, 1) * (1 - 0.775 * dark).clip(0, 1)
        sky = 0.5 - 0.5 * normal[:, 1]
        # Light that enters skin comes out beside it, the red part farthest.
        spread = (softened(lit, 2.4, skin) - lit) * skin
        light = (lit[:, None] + spread[:, None] * numpy.array([0.85, 0.45, 0.30], numpy.float32)) * WARM * 0.98
        # The sky is cool, though less so on skin, which also gets warm light from below.
        light += (hollow * (0.20 + 0.20 * sky) * (1 - 0.25 * skin))[:, None] * (COOL + skin[:, None] * (1 - COOL) * 0.4) + (hollow * skin * (1 - sky) * 0.12)[:, None] * WARM
        shaded = colour * light
        half = unit(sun + numpy.array([0, 0, 1], numpy.float32))
        gleam = numpy.clip(normal @ half, 0, 1) ** 26 * gloss
        across = along @ half
        hairs = numpy.sqrt(numpy.clip(1 - across ** 2, 0, 1))
        gleam = gleam * (1 - strands) + strands * (hairs ** 60 * 0.34 + hairs ** 14 * 0.10) * (0.35 + 0.65 * numpy.clip(facing, 0, 1))
        shaded += (gleam * (1 - 0.8 * dark))[:, None] * (0.45 + 0.55 * colour ** 0.5)
        # The light from behind: strong on the far side, faint on the other, none on the front of a face.
        grazing = (1 - numpy.clip(normal[:, 2], 0, 1)) ** 2.2
        behind = grazing * step(36, 16, place[:, 2]) * (numpy.clip(normal[:, 0] + 0.15 - 0.35 * normal[:, 1], 0, 1) * 1.25 + 0.16 * numpy.clip(-normal[:, 0], 0, 1))
        shaded += (behind * hollow * (1 - 0.55 * strands))[:, None] * (rgb(rim) * 0.85 + 0.12) * (0.35 + 0.65 * colour ** 0.4)
        shaded = shaded * (1 - glow)[:, None] + colour * glow[:, None]
        shaded = shaded / (1 + 0.16 * shaded ** 2) * 1.08      # bright parts keep their colour

        field = numpy.zeros((h, w, 4), numpy.float32)
        field[rows, columns, :3] = numpy.clip(shaded, 0, 1)
        field[rows, columns, 3] = 1
        if extra == 1:      # softens the steps of its edges
            tone = field @ numpy.ones(4, numpy.float32)
            i, j = numpy.nonzero(numpy.abs(4 * tone[1:-1, 1:-1] - tone[:-2, 1:-1] - tone[2:, 1:-1] - tone[1:-1, :-2] - tone[1:-1, 2:]) > 0.4)
            field[i + 1, j + 1] = (2 * field[i + 1, j + 1] + field[i, j + 1] + field[i + 2, j + 1] + field[i + 1, j] + field[i + 1, j + 2]) / 6
        field = field.reshape(h // extra, extra, w // extra, extra, 4).mean(axis=(1, 3))
        return canvas.lay(canvas.layer().put(field))
