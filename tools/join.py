#!/usr/bin/env python3
"""Joins sources, so that a compiler reads what they include once for eight of them: join.py FOLDER SOURCE... HEADER...

Writes the joined sources into FOLDER and prints what is to be compiled. Sources are joined only where none uses a word
that another has declared for itself, in an unnamed namespace or as static: so each means the same as alone. One whose
own words are a header's as well stays alone. Constants (kGap) are named anew instead, as many sources have the same."""
import os
import re
import sys

AT_MOST = 8
WORD = re.compile(r"(?<![.\w])(?<!->)(?<!::)[A-Za-z_]\w*")
CONSTANT = re.compile(r"k[A-Z]\w*$")


def code(path):
    with open(path, encoding="utf-8") as file:
        return re.sub(r'//(?! namespace$).*|"(?:[^"\\\n]|\\.)*"', '""', file.read(), flags=re.M)


def own_names(text):
    """What a source declares for itself alone."""
    unnamed = "\n".join(re.findall(r"^namespace\n\{\n(.*\n(?=\}\n)|(?s:.*?)^\} // namespace$)", text, re.M))
    names = set(re.findall(r"^(?:#define|using) (\w+)", text, re.M))
    for values in re.findall(r"^enum [^{]*\{(.*?)\}", unnamed, re.S | re.M):
        names.update(WORD.findall(values))
    return names | declared(re.findall(r"^[A-Za-z_\[].*", unnamed, re.M) + re.findall(r"^static .*", text, re.M))


def declared(lines):
    """The names that lines outside of any class and function bring in."""
    names = set()
    for line in lines:
        longer = None
        while longer != line:
            longer, line = line, re.sub(r"<[^<>]*>|\[\[.*?\]\]", "", line)
        line = re.sub(r"^template ?", "", line)
        type_ = re.match(r"(?:struct|class|enum class|enum|using) (\w+)", line)
        if type_:
            names.add(type_[1])
            continue
        declared, *_ = re.split(r"[=({;\[]", line, 1)
        names.update(re.findall(r"(\w+)\s*$", declared))
        if "(" not in line: # int a = 1, b = 2;
            names.update(re.findall(r", (\w+) ?[={;]", line))
    return names - {"struct", "class", "enum", "union"}


def main():
    folder, files = sys.argv[1], sorted(sys.argv[2:])
    sources, headers = ([path for path in files if path.endswith(end)] for end in (".cpp", ".h"))
    top = os.path.dirname(os.path.dirname(os.path.abspath(__file__)))
    in_headers, everybodys = set(), set()
    for header in headers:
        text = code(header)
        in_headers.update(re.findall(r"\bk[A-Z]\w*", text))
        everybodys.update(declared(re.findall(r"^(?!namespace)[A-Za-z_\[].*", text, re.M)))

    batches = []
    for source in sources:
        text = code(source)
        words, own = set(WORD.findall(text)), own_names(text)
        constants = {name for name in own if CONSTANT.match(name)} - in_headers
        words, own = words - constants, own - constants
        stays_alone = bool(own & everybodys)
        for batch in () if stays_alone else reversed(batches):
            if len(batch["parts"]) < batch["room"] and not own & batch["words"] and not words & batch["own"]:
                break
        else:
            batch = {"parts": [], "words": set(), "own": set(), "room": 1 if stays_alone else AT_MOST}
            batches.append(batch)
        batch["parts"].append((os.path.relpath(source, top), sorted(constants)))
        batch["words"] |= words
        batch["own"] |= own

    os.makedirs(folder, exist_ok=True)
    for batch in batches:
        parts = batch["parts"]
        joined = os.path.join(folder, re.sub(r"\W", "_", os.path.splitext(parts[0][0])[0]) + ".cpp")
        lines = []
        for at, (part, constants) in enumerate(parts):
            lines += ["#define %s %s_%d" % (name, name, at) for name in constants]
            lines.append('#include "%s"' % part)
            lines += ["#undef " + name for name in constants]
        text = "\n".join(lines) + "\n"
        if not os.path.exists(joined) or open(joined, encoding="utf-8").read() != text:
            with open(joined, "w", encoding="utf-8") as file:
                file.write(text)
        print(joined)


main()
