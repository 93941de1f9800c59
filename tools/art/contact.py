#!/usr/bin/python3
"""Lays made pictures side by side to look at them: contact.py OUT.png PICTURE..."""
import sys

from PIL import Image, ImageDraw

target, names = sys.argv[1], sys.argv[2:]
sheet = Image.new("RGB", (1400, 3000), "#1b2430")
pen, x, y, row = ImageDraw.Draw(sheet), 6, 6, 0
for name in names:
    picture = Image.open(name).convert("RGBA")
    picture.thumbnail((680, 680))
    label = name.split("/")[-1].rsplit(".", 1)[0]
    width = max(picture.width, 6 * len(label)) + 8
    if x + width > sheet.width:
        x, y, row = 6, y + row, 0
    sheet.paste(picture, (x, y), picture)
    pen.text((x, y + picture.height + 1), label, fill="#8fa5bb")
    x, row = x + width, max(row, picture.height + 18)
sheet.crop((0, 0, sheet.width, min(sheet.height, y + row))).save(target)
