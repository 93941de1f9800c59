"""Every sound and all music, from a handful of instruments. Notes are numbers: 60 is the middle C, 12 more an octave."""
import numpy

from files import SOUND_RATE as RATE
from recipe import written

TAU = 2 * numpy.pi
# In decibels below the full scale: what happens, what happens many times a minute, and the music behind both.
EVENT, FREQUENT, BACKGROUND = -20, -26, -28
HIGHEST_PEAK = 0.65


def clock(seconds):
    return numpy.arange(int(seconds * RATE)) / RATE


def pitch(note):
    return 440 * 2 ** ((note - 69) / 12)


def shaped(samples, attack=0.004, release=0.02):
    """Without a click at either end."""
    time = numpy.arange(len(samples)) / RATE
    return samples * numpy.minimum(1, time / attack) * numpy.minimum(1, time[::-1] / release)


def partials(note, seconds, weights, fade=0.0):
    """Overtones {multiple: weight}; with `fade` they die away, the high ones first."""
    time = clock(seconds)
    return sum(weight * numpy.sin(TAU * pitch(note) * multiple * time) * numpy.exp(-time * fade * multiple ** 0.6)
               for multiple, weight in weights.items() if pitch(note) * multiple < RATE / 2)


# --- Instruments ---

def bell(note, seconds=0.7):
    return shaped(partials(note, seconds, {1: 1, 2: 0.35, 3.01: 0.18, 4.2: 0.08}, 4.5 / seconds))


def pluck(note, seconds=0.3):
    return shaped(partials(note, seconds, {n: 1 / n ** 1.3 for n in range(1, 7)}, 4 / seconds))


def brass(note, seconds=0.4):
    tone = {n: 1 / n ** 1.2 for n in range(1, 8)}
    return shaped(partials(note, seconds, tone, 0.5) + partials(note + 0.07, seconds, tone, 0.5), 0.03, min(0.25, seconds / 2)) * 0.5


def strings(note, seconds):
    tone = {1: 1, 2: 0.4, 3: 0.2, 4: 0.08}
    return shaped(partials(note - 0.06, seconds, tone) + partials(note + 0.06, seconds, tone), seconds * 0.3, seconds * 0.35) * 0.5


def glide(start, end, seconds, fade=3.0, rough=0.0):
    """A tone that slides from one frequency to another."""
    time = clock(seconds)
    phase = TAU * numpy.cumsum(start * (end / start) ** (time / seconds)) / RATE
    return shaped(numpy.sin(phase + rough * numpy.sin(phase * 2.01)) * numpy.exp(-time * fade / seconds))


def hiss(seconds, low, high, fade=4.0, attack=0.004):
    """Noise between two frequencies."""
    time = clock(seconds)
    spectrum = numpy.fft.rfft(numpy.random.default_rng(int(low + high)).standard_normal(len(time)))
    frequency = numpy.fft.rfftfreq(len(time), 1 / RATE) + 1
    samples = numpy.fft.irfft(spectrum / (1 + (frequency / high) ** 4) / (1 + (low / frequency) ** 4), len(time))
    return shaped(samples / numpy.abs(samples).max() * numpy.exp(-time * fade / seconds), attack, min(0.1, seconds / 3))


def drum(seconds=0.3):
    return glide(130, 42, seconds, 4)


# --- Putting them together ---

def mixed(*parts):
    """Each part is (start, samples) or (start, samples, loudness)."""
    total = numpy.zeros(max(int(start * RATE) + len(samples) for start, samples, *_ in parts))
    for start, samples, *loudness in parts:
        at = int(start * RATE)
        total[at:at + len(samples)] += samples * (loudness[0] if loudness else 1)
    return total


def run(instrument, notes, step, seconds):
    return mixed(*((index * step, instrument(note, seconds)) for index, note in enumerate(notes)))


def hall(samples, size=1.0):
    return mixed((0, samples), *((delay * size, samples, 0.32 * 0.68 ** index) for index, delay in enumerate((0.083, 0.139, 0.211, 0.307, 0.419))))


def flourish(lead, chord, step=0.13, hold=1.0):
    """A few quick notes that end in a held chord."""
    end = len(lead) * step
    return hall(mixed((0, run(brass, lead, step, step * 1.3)), (end, run(brass, chord, 0, hold), 0.55), (end, drum(0.5)), (end, bell(chord[-1] + 12, hold), 0.4)))


def loudness(samples):
    """Of the loudest fifth of a second, in decibels. Low notes count little: neither the ear nor a phone makes much of them."""
    frequency = numpy.fft.rfftfreq(len(samples), 1 / RATE)
    heard = numpy.fft.irfft(numpy.fft.rfft(samples) * frequency ** 2 / numpy.hypot(frequency, 110) / numpy.hypot(frequency, 600), len(samples))
    window = RATE // 5
    energy = numpy.cumsum(numpy.concatenate(([0], heard ** 2, numpy.zeros(window))))
    return 10 * numpy.log10((energy[window:] - energy[:-window]).max() / window)


def levelled(samples, decibels):
    """As loud as asked, as far as that leaves room for the music and for other sounds."""
    return samples * min(10 ** ((decibels - loudness(samples)) / 20), HIGHEST_PEAK / numpy.abs(samples).max())


def knocks(times, low, high):
    return mixed(*((start, hiss(0.06, low + 90 * index, high)) for index, start in enumerate(times)))


EFFECTS = {
    "touch": lambda: mixed((0, bell(88, 0.07)), (0, hiss(0.02, 2000, 6000), 0.3)),
    "error": lambda: run(pluck, (63, 58), 0.13, 0.25),
    "welcome": lambda: hall(mixed((0, run(bell, (67, 72, 76, 79), 0.14, 1.0)), (0, run(strings, (48, 55, 64), 0, 1.8), 0.5))),
    "reward": lambda: hall(run(bell, (72, 76, 79, 84, 88), 0.07, 0.6)),
    "item": lambda: hall(run(bell, (79, 86), 0.09, 0.45)),
    "level_empire": lambda: flourish((55, 60, 64, 67, 64), (60, 67, 72, 76), hold=1.4),
    "level_hero": lambda: flourish((62, 66, 69), (66, 69, 74), 0.09, 0.6),
    "count_up": lambda: run(pluck, range(72, 86, 2), 0.05, 0.08),
    "coins": lambda: run(bell, (95, 100, 93, 98, 100), 0.055, 0.25),
    "crystals": lambda: hall(run(bell, (88, 95, 91, 98, 103), 0.06, 0.5)),
    "sweep": lambda: hiss(0.45, 700, 3500, 1.5, 0.2),
    "hum": lambda: run(strings, (43, 55, 62), 0, 1.0),
    "fanfare": lambda: flourish((60, 60, 60), (60, 64, 67, 72)),
    "alarm": lambda: mixed(*((index * 0.42, glide(480, 720, 0.34, 0.4, 0.8)) for index in range(3))),
    "charge": lambda: hall(mixed((0, glide(180, 1100, 0.6, 0, 0.6), 0.6), (0.58, bell(86, 0.5)))),
    "build": lambda: hall(mixed((0, knocks((0, 0.18, 0.36), 500, 2600)), (0, run(pluck, (43, 43, 48), 0.18, 0.14), 0.7), (0.56, bell(79), 0.6))),
    "discovery": lambda: hall(run(bell, (69, 74, 76, 81), 0.12, 0.9)),
    "scan": lambda: hall(mixed(*((index * 0.3, glide(900, 1500, 0.2, 3)) for index in range(3))), 1.4),
    "click_in": lambda: mixed((0, knocks((0, 0.07), 900, 4000)), (0.07, pluck(67, 0.14), 0.6)),
    "click_out": lambda: mixed((0, pluck(60, 0.14), 0.6), (0, knocks((0,), 700, 3000)), (0.05, hiss(0.2, 2500, 6000), 0.3)),
    "launch": lambda: mixed((0, hiss(1.5, 60, 700, 2, 0.3)), (0, glide(70, 330, 1.4, 2, 1), 0.4)),
    "engines": lambda: mixed((0, hiss(1.4, 60, 700, 0.6, 0.4)), (0, run(brass, (36, 48), 0, 1.4), 0.2)),
    "open_soft": lambda: mixed((0, hiss(0.25, 1200, 4200, 2, 0.1), 0.3), (0.06, run(bell, (76, 83), 0.06, 0.3))),
    "open_steel": lambda: mixed((0, hiss(0.28, 400, 2200, 2, 0.12), 0.7), (0.2, drum(0.18), 0.5), (0.2, pluck(64, 0.2), 0.5)),
    "hero_hire": lambda: flourish((60, 65), (65, 69, 72), hold=0.7),
    "hero_leave": lambda: hall(run(bell, (72, 67, 63), 0.18, 0.7)),
    "transfer": lambda: hall(mixed((0, glide(1400, 300, 0.4, 1)), (0.35, glide(300, 1600, 0.45, 2)))),
    "hero_good": lambda: flourish((57, 62), (62, 66, 69)),
    "hero_great": lambda: flourish((57, 62, 66), (62, 69, 74, 78), hold=1.2),
    "hero_master": lambda: flourish((57, 62, 66, 69), (62, 69, 74, 78, 81), hold=1.5),
    "hero_legend": lambda: flourish((50, 57, 62, 66, 69, 73), (50, 62, 69, 74, 78, 81), hold=2),
    "star_bright": lambda: hall(run(bell, (91, 98), 0.03, 0.5)),
    "star_dim": lambda: bell(79, 0.25),
    "break_apart": lambda: mixed((0, hiss(0.5, 300, 3000, 4)), (0, drum(), 0.4), (0.1, knocks((0, 0.09, 0.15, 0.27), 1500, 6000), 0.5)),
    "beam": lambda: glide(2200, 260, 0.32, 3, 1.2),
    "missile": lambda: mixed((0, hiss(0.6, 500, 2800, 3, 0.06)), (0, glide(220, 620, 0.5), 0.25)),
    "fighter": lambda: mixed(*((index * 0.07, glide(1500, 600, 0.07, 2, 0.7)) for index in range(4))),
    "cannon": lambda: mixed((0, drum(0.35), 0.4), (0, hiss(0.35, 200, 1800, 4))),
    "explosion": lambda: mixed((0, hiss(1.1, 30, 420, 4)), (0, hiss(0.9, 300, 2400, 4)), (0, glide(90, 30, 0.8), 0.35)),
    "repair": lambda: hall(run(bell, (72, 74, 79, 81, 84), 0.08, 0.35)),
    "victory": lambda: flourish((55, 60, 64, 67, 69, 71), (48, 60, 67, 72, 76), 0.16, 1.8),
    "defeat": lambda: hall(mixed((0, run(brass, (62, 60, 58), 0.36, 0.42)), (1.08, run(strings, (38, 50, 53, 57), 0, 1.8), 0.7), (1.08, drum(0.8)))),
    "system_start": lambda: hall(mixed((0, glide(50, 440, 1.2, 0, 1), 0.5), (1.15, drum(0.7)), (1.15, run(bell, (69, 76, 81), 0, 1.2), 0.5))),
    "dice": lambda: knocks((0, 0.07, 0.16, 0.27, 0.41, 0.58), 700, 3200),
    "step": lambda: pluck(69, 0.1),
    "card": lambda: hiss(0.12, 1500, 6000, 3, 0.03),
    "cards": lambda: mixed(*((index * 0.13, hiss(0.12, 1500 + 200 * index, 6000, 3, 0.03)) for index in range(3))),
    **{"formation_%d" % (n + 1): lambda n=n: mixed((0, run(pluck, (55 + 2 * n, 62 + 2 * n, 67 + 2 * n), 0.08, 0.25)), (0.16, drum(0.2))) for n in range(3)},
    **{"system_%d" % (n + 1): lambda n=n: hall(mixed((0, run(strings, (45 + 3 * n, 52 + 3 * n), 0, 1.2)), (0.3, bell(76 + 3 * n, 0.9), 0.6))) for n in range(3)},
}
# These come many times a minute.
QUIET = {"touch", "step", "card", "count_up", "beam", "missile", "fighter", "cannon", "open_soft", "open_steel", "star_dim"}


@written("sound/%s.wav", each=list(EFFECTS))
def effect(name):
    return levelled(EFFECTS[name](), FREQUENT if name in QUIET else EVENT)


# --- Music: eight bars that run round. A chord a bar, and a tune of four notes a bar in which 0 holds the note before. ---

MINOR, MAJOR = (0, 3, 7), (0, 4, 7)
MUSIC = {
    "title": dict(beat=0.85, voice=brass, drums=1,
                  chords=((50, MINOR), (46, MAJOR), (53, MAJOR), (48, MAJOR), (50, MINOR), (46, MAJOR), (43, MINOR), (45, MAJOR)),
                  tune=(62, 0, 0, 69, 70, 0, 69, 65, 69, 0, 0, 72, 67, 0, 0, 0, 62, 0, 65, 69, 74, 0, 72, 70, 70, 0, 69, 67, 69, 0, 0, 0)),
    "axis": dict(beat=0.95, voice=bell, drums=0,
                 chords=((45, MINOR), (41, MAJOR), (48, MAJOR), (43, MAJOR), (45, MINOR), (50, MINOR), (41, MAJOR), (43, MAJOR)),
                 tune=(76, 0, 0, 72, 77, 0, 76, 0, 79, 0, 76, 72, 74, 0, 0, 0, 76, 0, 81, 0, 77, 0, 76, 74, 72, 0, 69, 72, 71, 0, 0, 0)),
    "alliance": dict(beat=0.9, voice=pluck, drums=1,
                     chords=((43, MINOR), (48, MAJOR), (43, MINOR), (41, MAJOR), (46, MAJOR), (48, MAJOR), (50, MINOR), (41, MAJOR)),
                     tune=(67, 0, 70, 74, 76, 0, 72, 0, 74, 0, 70, 67, 69, 0, 0, 0, 70, 0, 74, 77, 76, 0, 79, 76, 74, 0, 0, 69, 72, 0, 69, 0)),
    "battle": dict(beat=0.44, voice=brass, drums=4,
                   chords=((40, MINOR), (40, MINOR), (48, MAJOR), (50, MAJOR), (40, MINOR), (43, MAJOR), (45, MINOR), (47, MAJOR)) * 2,
                   tune=(64, 0, 0, 67, 66, 0, 64, 59, 64, 0, 67, 72, 69, 0, 0, 0, 71, 0, 0, 67, 74, 0, 71, 67, 69, 0, 72, 69, 71, 0, 0, 0,
                         76, 0, 0, 74, 71, 0, 67, 71, 72, 0, 76, 72, 74, 0, 0, 0, 76, 0, 79, 76, 74, 0, 71, 0, 72, 71, 69, 67, 66, 0, 63, 0)),
}


def accompaniment(root, chord, beat, drums):
    """One bar."""
    notes = [root + 12 + step for step in chord]
    parts = [(0, run(strings, notes, 0, beat * 5), 0.22), (0, strings(root - 12 * (root > 45), beat * 4.6), 0.4)]
    parts += [(index * beat / 2, pluck((notes + [root + 24])[step], beat), 0.13) for index, step in enumerate((0, 2, 3, 2, 1, 2, 3, 2))]
    parts += [(index * beat, drum(), 0.55) for index in range(drums)]
    if drums == 4:
        parts += [(index * beat, hiss(0.16, 900, 5000), 0.3) for index in (1, 3)]
        parts += [(index * beat / 2, pluck(root, beat / 2), 0.35) for index in range(8)]
    return mixed(*parts)


@written("sound/music_%s.wav", each={name: (piece,) for name, piece in MUSIC.items()})
def music(piece):
    beat, tune = piece["beat"], piece["tune"]
    starts = [index for index, note in enumerate(tune) if note]
    parts = [(bar * 4 * beat, accompaniment(root, chord, beat, piece["drums"])) for bar, (root, chord) in enumerate(piece["chords"])]
    parts += [(start * beat, piece["voice"](tune[start], (end - start + 0.2) * beat), 0.3) for start, end in zip(starts, starts[1:] + [len(tune)])]
    whole, length = hall(mixed(*parts), 1.6), int(len(tune) * beat * RATE)
    # What rings on after the last bar sounds into the first.
    whole[:len(whole) - length] += whole[length:]
    return levelled(whole[:length], BACKGROUND)
