"""Writes what recipes return: pictures, sheets, property lists, texts, sounds."""
import plistlib
import wave

import numpy

from canvas import Canvas

SOUND_RATE = 22050


def write(path, content):
    if isinstance(content, Canvas):
        if path.endswith(".jpg"):
            content.image().convert("RGB").save(path, quality=90)
        else:
            content.surface.write_to_png(path)
    elif isinstance(content, str):
        with open(path, "w", encoding="utf-8") as file:
            file.write(content)
    elif isinstance(content, dict):
        with open(path, "wb") as file:
            plistlib.dump(content, file)
    elif isinstance(content, numpy.ndarray):
        with wave.open(path, "wb") as file:
            file.setnchannels(1)
            file.setsampwidth(2)
            file.setframerate(SOUND_RATE)
            file.writeframes((numpy.clip(content, -1, 1) * 32767).astype("<i2").tobytes())
    else:
        raise TypeError("%s: nothing to write from %r" % (path, content))


def pack(path, frames):
    """Packs canvases into rows, tallest first, two points apart, edges repeated against bleeding."""
    order = sorted(frames, key=lambda name: (-frames[name].surface.get_height(), name))
    area = sum((f.surface.get_width() + 4) * (f.surface.get_height() + 4) for f in frames.values())
    width = max(int(area ** 0.5 * 1.15), max(f.surface.get_width() + 4 for f in frames.values()))
    places, x, y, row = {}, 0, 0, 0
    for name in order:
        w, h = frames[name].surface.get_width(), frames[name].surface.get_height()
        if x + w + 4 > width:
            x, y, row = 0, y + row, 0
        places[name] = {"x": x + 2, "y": y + 2, "width": w, "height": h}
        x, row = x + w + 4, max(row, h + 4)
    page = Canvas(width, y + row)
    pixels = page.pixels()
    for name, place in places.items():
        framed = numpy.pad(frames[name].pixels(), ((1, 1), (1, 1), (0, 0)), mode="edge")
        top, left = place["y"] - 1, place["x"] - 1
        pixels[top:top + framed.shape[0], left:left + framed.shape[1]] = framed
    page.surface.mark_dirty()
    image = path.split("/")[-1] + ".png"
    return {path + ".png": page, path + ".plist": {"image": image, "frames": places}}
