"""Checks the templates against sample/content/elements.txt, which says what each element takes."""

import re
from collections import defaultdict
from graphlib import CycleError, TopologicalSorter
from html import unescape
from pathlib import Path

from packing.files import PROJECT, ContentError, like, read_text
from packing.sounds import cues_in

NUMBER = r"-?(\d+\.?\d*|\.\d+)"
# Attributes may hold markup, so "<" is allowed in them.
TOKEN = re.compile(
    r"\s+|<!--.*?-->|<\?.*?\?>|</(?P<end>\w+)\s*>"
    r"""|<(?P<tag>\w+)(?P<attributes>(?:\s+\w+\s*=\s*(?:"[^"]*"|'[^']*'))*)\s*(?P<empty>/?)>""",
    re.S,
)
ATTRIBUTE = re.compile(r"""(\w+)\s*=\s*(?:"([^"]*)"|'([^']*)')""")
ANCHOR = r"center|((top|bottom)-)?(left|right)|top|bottom"
VALUES = {
    "place": (rf"({ANCHOR})?(\s*{NUMBER}\s+{NUMBER})?", "must be like top-left, 16 -16 or top-left 16 -16"),
    "whole": (r"-?\d+", "must be a whole number"),
    "number": (NUMBER, "must be a number"),
    "vector": (rf"{NUMBER}(\s+{NUMBER})?", "must be one or two numbers"),
    "numbers": (rf"\s*({NUMBER}\s*)+", "must be numbers"),
    "flag": (r"true|false", "must be true or false"),
    "colour": (r"#([0-9A-Fa-f]{6}|[0-9A-Fa-f]{8})", "must be #RRGGBB or #RRGGBBAA"),
    "ease": (
        r"Linear|Spring|Ease(In|Out|InOut)(Sine|Quad|Cubic|Quart|Quint|Expo|Circ|Back|Elastic|Bounce)",
        "must be as in docs/content/motion.md",
    ),
}
# Of a text. Any other would be shown as it is written.
TAG = re.compile(r"<(/?[bi]|color=(#[0-9a-f]{3,8}|[a-z]+)|size=\d+|/color|/size|lt)>", re.I)
ASSETS = {"picture": ".png", "template": ".xml", "skeleton": ".skeleton", "cue": "cue", "label": "label"}
TEXTS = PROJECT / "game/data/text/ui_texts.tsv"


def read_elements(path):
    """Each element's attributes, with what they take."""
    text = re.sub(r"\n +", " ", re.sub(r"#.*\n", "", read_text(path)))
    written = {}
    for names, bases, own in re.findall(r"^([\w ]+?)(?: < ([\w ]+))?:(.*)$", text, re.M):
        written |= dict.fromkeys(names.split(), (bases.split(), own.split()))

    def attributes_of(name):
        bases, own = written[name]
        inherited = [pair for base in bases for pair in attributes_of(base).items()]
        return dict(inherited + [each.partition("=")[::2] for each in own])

    return {name: attributes_of(name) for name in written}


class Template:
    def __init__(self, path):
        self.path = path
        self.elements = []  # Line, tag and attributes of each.
        text = read_text(path)
        line, place, around = 1, 0, []
        while place < len(text):
            token = TOKEN.match(text, place)
            if not token:
                raise ContentError(f"{path}:{line}: cannot be read: {text[place:].splitlines()[0][:60]}")
            if token["tag"]:
                attributes = [(name, value or other) for name, value, other in ATTRIBUTE.findall(token["attributes"])]
                self.elements.append((line, token["tag"], attributes))
                if not token["empty"]:
                    around.append((line, token["tag"]))
            elif token["end"]:
                start, tag = around.pop() if around else (line, "nothing")
                if tag != token["end"]:
                    raise ContentError(f"{path}:{line}: </{token['end']}> cannot end <{tag}> of line {start}")
            line += token[0].count("\n")
            place = token.end()
        if around:
            raise ContentError(f"{path}:{around[-1][0]}: <{around[-1][1]}> has no end")
        root = dict(self.elements[0][2]) if self.elements and self.elements[0][1] == "Template" else {}
        if root.get("name") != path.stem:
            raise ContentError(f'{path}:1: must begin with <Template name="{path.stem}"')
        self.kind = root.get("as", "Object")


class Checker:
    def __init__(self, elements, archives, is_shared):
        self.elements = elements
        self.problems = []
        self.names = defaultdict(dict)  # By kind of file: each name with its source, in the archives that all may use,
        self.own = defaultdict(lambda: defaultdict(dict))  # and in the one that is being checked.
        self.names["label"] = {line.split("\t")[1]: TEXTS for line in read_text(TEXTS).splitlines()}
        self.templates = {}
        for path, archive in archives.items():
            for name, file in archive.entries.items():
                place = Path(name)
                for known in (self.own[path], self.names) if is_shared(path) else (self.own[path],):
                    known[place.suffix] |= {place.stem: file, str(place.with_suffix("")): file}
            if path.startswith(("ab/sound/", "ab/builtin/")):
                self.names["cue"] |= dict.fromkeys(cues_in(archive), path)

    def check(self, archives):
        uses = {}
        for path, archive in archives.items():
            for name, file in archive.entries.items():
                if name.endswith(".xml"):
                    template = self.read(file)
                    used = [dict(values).get("template") for _, tag, values in template.elements if tag == "Use"]
                    uses[file.path] = [found.path for name in used if (found := self.find(self.own[path], name))]
                    for line, tag, attributes in template.elements:
                        for problem in self.problems_with(self.own[path], template, tag, attributes):
                            self.problems.append(f"{template.path}:{line}: <{tag}> {problem}")
        try:
            TopologicalSorter(uses).prepare()
        except CycleError as error:
            self.problems.append(f"{error.args[1][0]}: uses itself, by way of {', '.join(map(str, error.args[1][1:]))}")
        return self.problems

    def find(self, own, name):
        return own[".xml"].get(name) or self.names[".xml"].get(name)

    def read(self, file):
        if file.path not in self.templates:
            self.templates[file.path] = Template(file.path)
        return self.templates[file.path]

    def problems_with(self, own, template, tag, attributes):
        known = self.elements.get(template.kind if tag == "Template" else tag)
        if known is None:
            yield "is no known element" + (like(tag, self.elements) or "; elements.txt lists them")
            return
        if tag == "Template":
            known = known | {"as": ""}
        if tag == "Use":
            known = self.attributes_of_used(own, dict(attributes)) | known
        for name, value in attributes:
            if name not in known:
                yield f"has no use for {name}" + like(name, known)
            elif problem := self.problem(own, value, known[name]):
                yield f'{name}="{value}" {problem}'

    def attributes_of_used(self, own, attributes):
        """Nobody can tell for a template that is not there, so all of them are taken."""
        file = self.find(own, attributes.get("template"))
        return self.elements.get(self.read(file).kind, {}) if file else dict.fromkeys(attributes, "")

    def problem(self, own, value, rule):
        if not rule:
            return None
        if "/" in rule:
            problems = [self.problem(own, value, each) for each in rule.split("/")]
            return problems[0] if all(problems) else None
        if rule in VALUES:
            pattern, demand = VALUES[rule]
            return None if re.fullmatch(pattern, value) else demand
        if rule == "markup":
            lost = re.search(r"</?(color|size)\b[^<>]*|</?[a-z][^<>]*>", TAG.sub("", unescape(value)), re.I)
            return f"has the unknown tag {lost[0]}" if lost else None
        if rule == "digits":
            pictures = own[".png"].keys() | self.names[".png"].keys()
            missing = [value + digit for digit in "0123456789" if value + digit not in pictures]
            return f"needs the pictures {', '.join(missing)}" if value and missing else None
        if rule == "pictures":
            return next(filter(None, (self.problem(own, each, "picture") for each in value.split())), None)
        if rule in ASSETS:
            kind = ASSETS[rule]
            if not value or value in own[kind] or value in self.names[kind]:
                return None
            return f"names no {rule}" + like(value, self.names[kind])
        return None if value in rule.split("|") else f"is none of {rule.replace('|', ', ')}"


def check_templates(archives, content, is_shared):
    path = content / "elements.txt"
    return Checker(read_elements(path), archives, is_shared).check(archives) if path.exists() else []
