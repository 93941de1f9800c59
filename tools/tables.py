"""Data tables: one record a line, columns between bars.

    ShipData/ShipInfo                     the root element and the element of one record
    Desc = Armour for {Name}.             what a column holds where its cell is empty; may change between records
    ID | Name | cost/gold | ^group        the columns
    1  | Lark | 100       | 7

A cell becomes a child element, an empty cell none. "a/b" nests an element, "a/b*" makes one for each word.
Columns that begin with "^" belong to the record above the list: lines that agree in them share one.
Columns that begin with "~" are growth: tables of levels are made from them (growth.py).
"""
import os
import re
import sys
import xml.etree.ElementTree as xml

import growth


def place(parent, path, text):
    """Sets the text of an element below the parent, making what is missing on the way."""
    *above, name = path.split("/")
    for step in above:
        below = parent.find(step)
        parent = below if below is not None else xml.SubElement(parent, step)
    if name.endswith("*"):
        for word in text.split():
            xml.SubElement(parent, name[:-1]).text = word
    else:
        xml.SubElement(parent, name).text = text


def lines(path):
    with open(path, encoding="utf-8") as source:
        for number, line in enumerate(source, 1):
            line = line.rstrip("\n")
            if line.strip() and not line.startswith("#"):
                yield number, line


def read(path):
    rows = lines(path)
    _, head = next(rows)
    root_name, *levels = head.strip().split("/")
    root = xml.Element(root_name)
    defaults, columns, shared = {}, None, (None, None)
    table = os.path.splitext(os.path.basename(path))[0]
    grow = growth.MAKERS.get(table)
    for number, line in rows:
        if re.match(r"\S+ =( |$)", line):
            name, _, text = line.partition(" =")
            defaults[name.strip()] = text.strip()
            continue
        cells = [cell.strip() for cell in line.split("|")]
        if columns is None:
            columns = cells + [name for name in defaults if name not in cells]
            continue
        if len(cells) > len(columns):
            sys.exit(f"{path}:{number}: {len(cells)} cells for {len(columns)} columns")
        row = dict(zip(columns, cells + [""] * (len(columns) - len(cells))))
        known = {name.lstrip("^~"): text for name, text in row.items()}
        for name, text in defaults.items():
            if not row[name]:
                row[name] = re.sub(r"(?<!\{)\{([\w/]+)\}(?!\})", lambda m: known[m.group(1)], text)
        parent = root
        outer = {name[1:]: text for name, text in row.items() if name.startswith("^")}
        if outer:
            if shared[0] != outer:
                record = xml.SubElement(root, levels[0])
                for name, text in outer.items():
                    if text:
                        place(record, name, text)
                shared = (outer, record)
            parent = shared[1]
        for step in levels[1 if outer else 0:-1]:
            below = parent.find(step)
            parent = below if below is not None else xml.SubElement(parent, step)
        record = xml.SubElement(parent, levels[-1])
        for name, text in row.items():
            if name[0] not in "^~" and (text or name in defaults):
                place(record, name, text)
        if grow:
            grow(record, known)
    if table in growth.FINISHERS:
        growth.FINISHERS[table](root)
    return root
