"""What a recipe file in assets/art uses to say which files it makes. Recipes may import each other's brushes."""
import sys
from pathlib import Path
from xml.etree import ElementTree

jobs = []       # (paths, function that returns {path: writable thing})
data = None     # the folder of the game's tables


def files_of(name, folder):
    """A table's files: the common one, and those in which features add records."""
    file = "vqdata_%s.table" % name
    return [folder / file, *sorted(folder.glob("*/" + file))]


def table(name):
    """The records of "vqdata_<name>.table", as XML elements. A recipe that names a table is made again when that changes."""
    sys.path += [str(Path(__file__).resolve().parent.parent), str(data)]
    import tables
    return [record for file in files_of(name, data) for record in tables.read(str(file))]


def texts(name):
    """The same for the texts of a feature, by key."""
    return ElementTree.parse(data.parent / "texts" / (name + ".xml")).getroot()


def _keyed(pattern, each):
    """Pairs of (path, arguments) for a pattern and its keys: a dict key -> arguments, or plain keys."""
    if each is None:
        return [(pattern, ())]
    pairs = []
    for key in each:
        arguments = each[key] if isinstance(each, dict) else key
        pairs.append((pattern % key, arguments if isinstance(arguments, tuple) else (arguments,)))
    return pairs


def picture(pattern, width, height, each=None, scale=1.0):
    """The function draws one picture: f(canvas, *arguments). With a scale it draws as if on a larger or smaller one."""
    from canvas import Canvas

    def declare(draw):
        for path, arguments in _keyed(pattern, each):
            def run(path=path, arguments=arguments):
                canvas = Canvas(width, height, seed=path, scale=scale)
                draw(canvas, *arguments)
                return {path: canvas}
            jobs.append(([path], run))
        return draw
    return declare


def sheet(pattern, each=None):
    """The function returns {frame name: canvas}; they are packed into "<path>.png" with its "<path>.plist"."""
    from files import pack

    def declare(draw):
        for path, arguments in _keyed(pattern, each):
            jobs.append(([path + ".png", path + ".plist"], lambda path=path, arguments=arguments: pack(path, draw(*arguments))))
        return draw
    return declare


def written(pattern, each=None, also=()):
    """The function returns anything files.write knows: text, a dict for a property list, or sound samples."""
    def declare(make):
        for path, arguments in _keyed(pattern, each):
            jobs.append(([path], lambda path=path, arguments=arguments: {path: make(*arguments)}))
        return make
    return declare


def bitmap_font(path, make):
    """make() returns (text of the .fnt file, canvas of its page)."""
    page = path[:-4] + ".png"

    def run():
        text, canvas = make()
        return {path: text, page: canvas}
    jobs.append(([path, page], run))
