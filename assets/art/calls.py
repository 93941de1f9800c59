"""The commander's calls over the radio: speech that no one can make out, between a chirp and the end of the carrier."""
import numpy

from files import SOUND_RATE as RATE
from recipe import written
from sounds import EVENT, TAU, bell, clock, hiss, levelled, mixed, shaped

# The two resonances that make a vowel, in hertz.
VOWELS = ((730, 1090), (530, 1840), (390, 1990), (570, 840), (440, 1020))


def syllable(start, end, vowel, seconds):
    """A voice that slides from one frequency to another."""
    phase = TAU * numpy.cumsum(start * (end / start) ** (clock(seconds) / seconds)) / RATE
    weight = lambda frequency: sum(1 / (1 + ((frequency - resonance) / 110) ** 2) for resonance in vowel)
    return shaped(sum(weight(n * start) * numpy.sin(n * phase) for n in range(2, 20)), 0.02, 0.04)


@written("sound/call_%s.wav", each=[str(number) for number in range(1, 21)])
def call(number):
    chance = numpy.random.default_rng(int(number))
    parts, time, voice = [(0, bell(91, 0.08), 0.6)], 0.18, 150
    for _ in range(chance.integers(6, 11)):
        seconds, after = chance.uniform(0.09, 0.22), voice * chance.uniform(0.9, 1.06)
        parts += [(time, hiss(0.04, 1500, 4000), chance.uniform(0, 0.4)),
                  (time + 0.02, syllable(voice, after, VOWELS[chance.integers(len(VOWELS))], seconds), 0.5)]
        time, voice = time + seconds + chance.choice((0, 0, 0.02, 0.14)), after
    parts += [(0, hiss(time + 0.1, 600, 3000, 0), 0.06), (time + 0.08, hiss(0.14, 900, 4000), 0.5)]
    return levelled(numpy.tanh(mixed(*parts)), EVENT)
