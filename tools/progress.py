#!/usr/bin/env python3
"""Shows in one line how far a build is and how long it will take: ninja | progress.py PICTURES, where PICTURES is the
file in which the recipes leave how many are made. What else ninja says, such as a compiler's errors, is passed on."""
import os
import re
import select
import sys
import time

PICTURES_TO_A_FILE = 20     # take about as long as compiling one source


def pictures_made(path):
    try:
        with open(path) as file:
            made, all_ = file.read().split()
            return int(made), int(all_)
    except (OSError, ValueError):
        return 0, 0


def line(files, pictures, seconds):
    parts = ["%d of %d %s" % (*count, what) for count, what in ((files, "files compiled"), (pictures, "pictures made")) if count[1]]
    done, all_ = (files[at] + pictures[at] / PICTURES_TO_A_FILE for at in (0, 1))
    if seconds > 5 and done > all_ * 0.02:
        left = seconds * (all_ - done) / done
        parts.append("about %d minutes left" % round(left / 60) if left > 90 else "about a minute left" if left > 30 else "nearly done")
    return ", ".join(parts)


def main():
    start, files, rest, shown = time.monotonic(), (0, 0), b"", False
    while True:
        if select.select([0], [], [], 1)[0]:
            said = os.read(0, 65536)
            if not said:
                break
            *whole, rest = (rest + said).split(b"\n")
            for words in whole:
                status = re.match(rb"\[(\d+)/(\d+)\] ", words)
                if status:
                    files = int(status[1]), int(status[2])
                elif words != b"ninja: no work to do.":
                    sys.stdout.write("\r\033[K" + words.decode(errors="replace") + "\n")
        seconds = time.monotonic() - start
        if seconds > 2:
            shown = True
            sys.stdout.write("\r\033[K" + line(files, pictures_made(sys.argv[1]), seconds))
            sys.stdout.flush()
    if shown:
        sys.stdout.write("\r\033[K")


if __name__ == "__main__":
    try:
        main()
    except KeyboardInterrupt:
        print()
