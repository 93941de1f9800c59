#!/usr/bin/python3
"""Makes every picture, sheet, bitmap font and sound of the game from the recipes; only what changed is made again."""
import argparse
import hashlib
import json
import os
import shutil
import sys
from fnmatch import fnmatch
from pathlib import Path

TOOLS = Path(__file__).resolve().parent


def digest(files):
    sum_ = hashlib.sha256()
    for file in files:
        sum_.update(file.read_bytes())
    return sum_.hexdigest()[:20]


def make_one(index):
    """Runs in a worker, which has inherited the recipes."""
    from files import write
    import recipe
    store, number = recipe.jobs_to_do[index]
    paths, run = recipe.jobs[number]
    made = run()
    for path in paths:
        target = Path(store, path)
        target.parent.mkdir(parents=True, exist_ok=True)
        write(str(target), made[path])


def run_recipes(todo, processes):
    """todo: [(recipe file, folder for what it makes)]. Returns {recipe file: [paths]}."""
    import importlib
    import multiprocessing
    import recipe
    recipe.jobs_to_do = []
    paths = {}
    for source, store in todo:
        first = len(recipe.jobs)
        importlib.import_module(source.stem)
        recipe.jobs_to_do += [(store, number) for number in range(first, len(recipe.jobs))]
        paths[source] = [path for made, _ in recipe.jobs[first:] for path in made]
    with multiprocessing.get_context("fork").Pool(processes) as pool:
        for _ in pool.imap_unordered(make_one, range(len(recipe.jobs_to_do)), chunksize=4):
            pass
    return paths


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
    arguments.add_argument("--cache", type=Path, help="folder that keeps what was made (default: beside OUT)")
    arguments.add_argument("--only", default="*", help="recipe files to make, for instance 'ships*'")
    arguments.add_argument("--processes", type=int, default=6)
    options = arguments.parse_args()
    out = options.out.resolve()
    cache = (options.cache or out.parent / (out.name + ".art-cache")).resolve()

    sys.path[:0] = [str(TOOLS), str(options.source.resolve())]
    sys.dont_write_bytecode = True
    sources = sorted(options.source.glob("*.py"))
    shared = [file for file in sources if file.stem == "palette"]
    common = digest(sorted(TOOLS.glob("*.py")) + shared)

    listing = out / ".art.json"
    before = json.loads(listing.read_text()) if listing.exists() else {}
    now, todo = {}, []
    for source in sources:
        if source in shared:
            continue
        if not fnmatch(source.stem, options.only):
            if source.stem in before:
                now[source.stem] = before[source.stem]
            continue
        key = common + digest([source])
        known = before.get(source.stem)
        if known and known["key"] == key and all((out / path).exists() for path in known["paths"]):
            now[source.stem] = known
            continue
        store = cache / (source.stem + "-" + key)
        now[source.stem] = {"key": key, "store": str(store)}
        if not (store / "paths.json").exists():
            shutil.rmtree(store, ignore_errors=True)
            todo.append((source, store))

    if todo:
        for source, paths in run_recipes(todo, options.processes).items():
            store = Path(now[source.stem]["store"])
            for old in cache.glob(source.stem + "-*"):
                if old != store:
                    shutil.rmtree(old)
            store.mkdir(parents=True, exist_ok=True)
            (store / "paths.json").write_text(json.dumps(paths))

    made = 0
    for entry in now.values():
        if "store" in entry:
            store = Path(entry.pop("store"))
            entry["paths"] = json.loads((store / "paths.json").read_text())
            for path in entry["paths"]:
                place(store, out, path)
            made += len(entry["paths"])
    wanted = {path for entry in now.values() for path in entry["paths"]}
    for entry in before.values():
        for path in entry["paths"]:
            if path not in wanted:
                (out / path).unlink(missing_ok=True)
    if now != before:
        out.mkdir(parents=True, exist_ok=True)
        listing.write_text(json.dumps(now))
    print("art: %d files, %d new" % (len(wanted), made))


if __name__ == "__main__":
    main()
