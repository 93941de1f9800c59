#!/usr/bin/env python3
"""Makes the pictures, sounds and joined texts of the game: make_content.py ASSETS OUT."""
import os
import subprocess
import sys

here = os.path.dirname(os.path.abspath(__file__))
assets, out = sys.argv[1], sys.argv[2]
os.makedirs(out, exist_ok=True)

steps = [
    [os.path.join(here, "join_texts.py"), assets, out],
    [os.path.join(here, "art", "make.py"), "--source", os.path.join(assets, "art"), "--out", out],
]
for step in steps:
    if os.path.exists(step[0]):
        try:
            subprocess.run([sys.executable, *step], check=True)
        except KeyboardInterrupt:
            sys.exit(130)   # the step has said what there is to say
