#!/usr/bin/env python3
"""Makes the game's data files: join_texts.py ASSETS OUT writes OUT/data/ENG/*.xml.

assets/texts/FEATURE.xml     texts by key; all features together become vqterm.xml
assets/data/NAME.xml         goes along as it stands
assets/data/NAME.table       one record a line; becomes NAME.xml (tables.py tells how)
assets/data/FEATURE/NAME.*   a feature's own records of NAME.xml: they follow the common ones
assets/data/NAME.json        samples for developers; they go to OUT/data
"""
import os
import shutil
import sys
import xml.etree.ElementTree as xml

sys.path.append(os.path.join(sys.argv[1], "data"))
import growth
import tables
import technology

# The texts that are shown before the player's data files are loaded.
START_TEXTS = "start.xml"


def read(path):
    try:
        return xml.parse(path).getroot()
    except xml.ParseError as fault:
        sys.exit(f"{path}: {fault}")


def write(folder, name, root):
    xml.indent(root, " ")
    content = b'<?xml version="1.0" encoding="utf-8"?>\n' + xml.tostring(root, encoding="utf-8") + b"\n"
    path = os.path.join(folder, name)
    if os.path.exists(path):
        with open(path, "rb") as old:
            if old.read() == content:
                return
    with open(path + ".new", "wb") as new:
        new.write(content)
    os.replace(path + ".new", path)


def add_texts(target, source, where):
    """Joins the children of one text file into the common one; "error" and "chat_error" hold texts of their own."""
    for text in source:
        old = target.find(text.tag)
        if old is None:
            target.append(text)
        elif len(text) or text.tag in ("error", "chat_error"):
            add_texts(old, text, where)
        elif (old.text or "") != (text.text or ""):
            print(f"{where}: \"{text.tag}\" has another text already: \"{old.text}\" stays", file=sys.stderr)


def join_texts(folder):
    terms = xml.Element("term")
    for name in sorted(os.listdir(folder)):
        if name.endswith(".xml"):
            add_texts(terms, read(os.path.join(folder, name)), name)
    return terms


def complete(records, more):
    """What doesn't fit a table stands in the XML file of the same name: more about a record, or more records."""
    known = {record.findtext("id"): record for record in records}
    for record in more:
        old = known.get(record.findtext("id"))
        if old is None:
            records.append(record)
        else:
            old.extend(field for field in record if field.tag != "id")


def key_of(record):
    """What tells a record from the others of its file; a setting is told by its name."""
    for field in ("id", "ID", "key", "mission_id"):
        if record.find(field) is not None:
            return record.findtext(field)
    return record.tag if len(record) == 0 else None


def add_records(records, more, where):
    """Joins a feature's records to a file. Its steps of a tutorial mission follow those that the mission has."""
    known = {key_of(record): record for record in records}
    for record in more:
        key = key_of(record)
        old = known.get(key) if key else None
        if old is None:
            records.append(record)
        elif old.find("guidedatas") is not None:
            old.find("guidedatas").extend(record.find("guidedatas"))
        elif "".join(old.itertext()).split() != "".join(record.itertext()).split():
            print(f"{where}: \"{key}\" is there already, and stays as it is", file=sys.stderr)


def read_data(folder):
    """The data files of one folder, by their names without the ending."""
    files = {}
    for name in sorted(os.listdir(folder)):
        base, kind = os.path.splitext(name)
        if kind == ".table":
            root = tables.read(os.path.join(folder, name))
        elif kind == ".xml":
            root = read(os.path.join(folder, name))
        else:
            continue
        if base in files:
            complete(files[base], root)
        else:
            files[base] = root
    return files


def join_data(folder):
    files = read_data(folder)
    for feature in sorted(os.listdir(folder)):
        if os.path.isdir(os.path.join(folder, feature)):
            for base, root in read_data(os.path.join(folder, feature)).items():
                if base in files:
                    add_records(files[base], root, f"{feature}/{base}")
                else:
                    files[base] = root
    return files


def remove_others(folder, made):
    """What an earlier version has written would still be read."""
    for name in os.listdir(folder):
        if os.path.splitext(name)[0] not in made:
            os.remove(os.path.join(folder, name))


def main(assets, out):
    folder = os.path.join(out, "data", "ENG")
    os.makedirs(folder, exist_ok=True)
    texts = os.path.join(assets, "texts")
    write(folder, "vqbasic.xml", read(os.path.join(texts, START_TEXTS)))
    write(folder, "vqterm.xml", join_texts(texts))

    files = join_data(os.path.join(assets, "data"))
    technology.complete(files)
    files.update((base, make()) for base, make in growth.FILES.items())
    for base, root in files.items():
        write(folder, base + ".xml", root)
    remove_others(folder, {"vqbasic", "vqterm", *files})
    for name in os.listdir(os.path.join(assets, "data")):
        if name.endswith(".json"):
            shutil.copy(os.path.join(assets, "data", name), os.path.join(out, "data"))


if __name__ == "__main__":
    main(sys.argv[1], sys.argv[2])
