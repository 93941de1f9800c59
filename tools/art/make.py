#!/usr/bin/python3
"""Makes every picture, sheet, bitmap font and sound of the game from the recipes; only what changed is made again."""
import argparse
import fcntl
import hashlib
import json
import os
import re
import shutil
import signal
import sys
import time
from fnmatch import fnmatch
from pathlib import Path

from recipe import files_of

TOOLS = Path(__file__).resolve().parent
FIRST = ("title", "hub")
# What a picture took stays with its worker for the next one; else a slow machine spends half its time on getting memory.
MEMORY = ":".join("glibc.malloc." + rule for rule in ("mmap_threshold=4294967296", "trim_threshold=4294967296", "top_pad=67108864", "hugetlb=1"))


def digest(files):
    sum_ = hashlib.sha256()
    for file in files:
        sum_.update(file.read_bytes())
    return sum_.hexdigest()[:20]


def with_borrowed(source):
    """The recipe files that one imports, and theirs, each before those that need it; then itself."""
    found = []
    for name in re.findall(r"^(?:from|import) (\w+)", source.read_text(), re.MULTILINE):
        other = source.with_name(name + ".py")
        if other.exists():
            found += with_borrowed(other)
    return list(dict.fromkeys(found + [source]))


def ingredients(source, data):
    """All files that decide what a recipe makes."""
    recipes = with_borrowed(source)
    code = "".join(file.read_text() for file in recipes)
    return (recipes + [file for name in re.findall(r'\btable\("(\w+)"\)', code) for file in files_of(name, data)]
            + [data.parent / "texts" / (name + ".xml") for name in re.findall(r'\btexts\("(\w+)"\)', code)])


def make_one(index):
    """Runs in a worker, which has inherited the recipes. What was made before somebody stopped is kept."""
    from files import write
    import recipe
    store, number = recipe.jobs_to_do[index]
    paths, run = recipe.jobs[number]
    if all(Path(store, path).exists() for path in paths):
        return store
    made = run()
    for path in paths:
        target = Path(store, path)
        target.parent.mkdir(parents=True, exist_ok=True)
        draft = target.with_name("%d-%s" % (os.getpid(), target.name))
        write(str(draft), made[path])
        draft.rename(target)
    return store


def run_recipes(todo, data, processes):
    """todo: [(recipe file, folder for what it makes)]. Each recipe is kept as soon as it is finished."""
    import importlib
    import multiprocessing
    import recipe
    recipe.jobs_to_do = []
    recipe.data = data
    paths, numbers, left = {}, {}, {}
    for source, store in todo:
        for file in with_borrowed(source):
            first = len(recipe.jobs)
            importlib.import_module(file.stem)
            numbers.setdefault(file, range(first, len(recipe.jobs)))
        recipe.jobs_to_do += [(store, number) for number in numbers[source]]
        paths[store] = [path for number in numbers[source] for path in recipe.jobs[number][0]]
        left[store] = len(numbers[source])
        if not left[store]:
            keep(store, [])
    only_here = (signal.SIGINT, signal.SIG_IGN)     # who stops it stops this process, which ends the workers
    with multiprocessing.get_context("fork").Pool(processes, signal.signal, only_here) as pool:
        for made, store in enumerate(pool.imap_unordered(make_one, range(len(recipe.jobs_to_do)), chunksize=4), 1):
            left[store] -= 1
            if not left[store]:
                keep(store, paths[store])
            if sys.stdout.isatty():
                print("\r%d of %d pictures and sounds made" % (made, len(recipe.jobs_to_do)), end="", flush=True)


def keep(draft, paths):
    """A folder of the cache appears whole or not at all, since other builds may read it."""
    draft.mkdir(parents=True, exist_ok=True)
    (draft / "paths.json").write_text(json.dumps(paths))
    draft.rename(draft.with_suffix(""))


def forget_old(cache, needed):
    for store in cache.iterdir():
        if store not in needed and store.stat().st_mtime < time.time() - 7 * 24 * 3600:
            shutil.rmtree(store, ignore_errors=True)


def place(store, out, path):
    target = out / path
    target.parent.mkdir(parents=True, exist_ok=True)
    target.unlink(missing_ok=True)
    try:
        os.link(store / path, target)
    except OSError:
        shutil.copyfile(store / path, target)


def main():
    arguments = argparse.ArgumentParser(description=__doc__)
    arguments.add_argument("--source", type=Path, required=True, help="folder of the recipes")
    arguments.add_argument("--out", type=Path, required=True, help="folder that receives img/, skin/, fonts/, sound/ …")
    arguments.add_argument("--cache", type=Path, help="folder that keeps what was made (default: in the user's cache, for all checkouts)")
    arguments.add_argument("--only", default="*", help="recipe files to make, for instance 'ships*'")
    arguments.add_argument("--processes", type=int, default=os.cpu_count())
    options = arguments.parse_args()
    out = options.out.resolve()
    cache = (options.cache or Path(os.environ.get("XDG_CACHE_HOME") or Path.home() / ".cache", "vesk-art")).resolve()

    sys.path[:0] = [str(TOOLS), str(options.source.resolve())]
    sys.dont_write_bytecode = True
    os.environ["OPENBLAS_NUM_THREADS"] = "1"
    sources = sorted(options.source.glob("*.py"), key=lambda source: (source.stem not in FIRST, source.stem))
    data = options.source.resolve().parent / "data"
    common = digest(TOOLS / (name + ".py") for name in ("canvas", "files", "recipe", "relief"))

    listing = out / ".made.json"
    before = json.loads(listing.read_text()) if listing.exists() else {}
    now, todo = {}, []
    for source in sources:
        if not fnmatch(source.stem, options.only):
            if source.stem in before:
                now[source.stem] = before[source.stem]
            continue
        key = common + digest(ingredients(source, data))
        known = before.get(source.stem)
        if known and known["key"] == key and all((out / path).exists() for path in known["paths"]):
            now[source.stem] = known
            continue
        store = cache / (source.stem + "-" + key)
        now[source.stem] = {"key": key, "store": str(store)}
        if not (store / "paths.json").exists():
            todo.append((source, store.with_suffix(".part")))

    if todo:
        out.mkdir(parents=True, exist_ok=True)
        cache.mkdir(parents=True, exist_ok=True)
        with open(cache / ".lock", "w") as lock:
            fcntl.flock(lock, fcntl.LOCK_EX)    # one build fills the cache; who waits finds there what it has made
            todo = [(source, store) for source, store in todo if not store.with_suffix("").exists()]
            run_recipes(todo, data, options.processes)
            forget_old(cache, {Path(entry["store"]) for entry in now.values() if "store" in entry})

    made = 0
    for entry in now.values():
        if "store" in entry:
            store = Path(entry.pop("store"))
            entry["paths"] = json.loads((store / "paths.json").read_text())
            for path in entry["paths"]:
                place(store, out, path)
            made += len(entry["paths"])
    wanted = {}
    for name, entry in now.items():
        for path in entry["paths"]:
            if wanted.setdefault(path, name) != name:
                print("%s is made by both %s.py and %s.py" % (path, wanted[path], name), file=sys.stderr)
    for entry in before.values():
        for path in entry["paths"]:
            if path not in wanted:
                (out / path).unlink(missing_ok=True)
    if now != before:
        out.mkdir(parents=True, exist_ok=True)
        listing.unlink(missing_ok=True)     # a copy of the folder made with hard links keeps its own
        listing.write_text(json.dumps(now))
    if made:
        print("\r%d pictures and sounds, %d of them new" % (len(wanted), made))


if __name__ == "__main__":
    if os.environ.get("GLIBC_TUNABLES") != MEMORY:      # it is read only when a program starts
        os.environ["GLIBC_TUNABLES"] = MEMORY
        os.execv(sys.executable, [sys.executable, *sys.argv])
    try:
        main()
    except KeyboardInterrupt:
        sys.exit("The rest of the pictures is made the next time.")
