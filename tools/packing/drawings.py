"""What is wrong with a drawing (SVG) that would be drawn all the same, but not as its author sees it."""

import re
import subprocess
from graphlib import CycleError, TopologicalSorter
from xml.parsers import expat

from packing.files import ContentError, like, read_text

ELEMENTS = set("""
a animate animateMotion animateTransform circle clipPath defs desc ellipse filter foreignObject g image line
linearGradient marker mask metadata path pattern polygon polyline radialGradient rect script set stop style svg switch
symbol text title tspan use view feBlend feColorMatrix feComponentTransfer feComposite feConvolveMatrix
feDiffuseLighting feDisplacementMap feDistantLight feDropShadow feFlood feFuncA feFuncB feFuncG feFuncR feGaussianBlur
feImage feMerge feMergeNode feMorphology feOffset fePointLight feSpecularLighting feSpotLight feTile feTurbulence
""".split())

ATTRIBUTES = set("""
alignment-baseline amplitude azimuth baseFrequency baseProfile baseline-shift bias class clip clip-path clip-rule
clipPathUnits color color-interpolation color-interpolation-filters color-profile color-rendering contentScriptType
contentStyleType crossorigin cursor cx cy d diffuseConstant direction display divisor dominant-baseline dx dy edgeMode
elevation enable-background exponent externalResourcesRequired fill fill-opacity fill-rule filter filterRes filterUnits
flood-color flood-opacity font font-family font-feature-settings font-kerning font-size font-size-adjust font-stretch
font-style font-variant font-weight fr fx fy glyph-orientation-horizontal glyph-orientation-vertical gradientTransform
gradientUnits height href hreflang id image-rendering in in2 intercept isolation k1 k2 k3 k4 kernelMatrix
kernelUnitLength kerning lang lengthAdjust letter-spacing lighting-color limitingConeAngle line-height marker marker-end
marker-mid marker-start markerHeight markerUnits markerWidth mask mask-type maskContentUnits maskUnits media
mix-blend-mode mode numOctaves offset opacity operator order orient overflow paint-order pathLength patternContentUnits
patternTransform patternUnits pointer-events points pointsAtX pointsAtY pointsAtZ preserveAlpha preserveAspectRatio
primitiveUnits r radius refX refY rel requiredExtensions requiredFeatures result role rotate rx ry scale seed
shape-rendering slope solid-color solid-opacity specularConstant specularExponent spreadMethod startOffset stdDeviation
stitchTiles stop-color stop-opacity stroke stroke-dasharray stroke-dashoffset stroke-linecap stroke-linejoin
stroke-miterlimit stroke-opacity stroke-width style surfaceScale systemLanguage tabindex tableValues target targetX
targetY text-align text-anchor text-decoration text-overflow text-rendering textLength title transform transform-origin
type unicode-bidi values vector-effect version viewBox viewTarget visibility white-space width word-spacing
writing-mode x x1 x2 xChannelSelector xmlns y y1 y2 yChannelSelector z zoomAndPan
""".split())
NUMBER = r"-?[\d.]+"
PRIVATE = re.compile(r".*:.*|data-.*|aria-.*|on[a-z]+")  # Drawing programs keep notes of their own.
COLOURS = ("color", "fill", "flood-color", "lighting-color", "stop-color", "stroke")
WITHOUT_DRAWING = {"metadata", "foreignObject", "script", "style"}  # Anything may stand in these.


class Reader:
    def __init__(self, text):
        self.problems = []  # Each with its line.
        self.ids = set()
        self.named = []
        self.placed = []  # Other drawings.
        self.fonts = []  # Of its texts, each with its line.
        self.skipped = []
        self.parser = expat.ParserCreate()
        self.parser.StartElementHandler = self.start
        self.parser.EndElementHandler = self.end
        self.parser.Parse(text, True)
        for line, name in self.named:
            if name not in self.ids:
                self.problems.append((line, f"#{name} is not in the drawing"))

    def report(self, problem):
        self.problems.append((self.parser.CurrentLineNumber, problem))

    def start(self, tag, attributes):
        if self.skipped or tag in WITHOUT_DRAWING or ":" in tag:
            self.skipped.append(tag)
            return
        if not self.ids:
            self.check_frame(attributes)
        if tag not in ELEMENTS:
            self.report(f"<{tag}> is not drawn{like(tag, ELEMENTS)}")
        for name in attributes:
            if name not in ATTRIBUTES and not PRIVATE.fullmatch(name):
                self.report(f"<{tag}> has no use for {name}{like(name, ATTRIBUTES)}")
        line, style = self.parser.CurrentLineNumber, re.findall(r"([\w-]+)\s*:\s*([^;]+)", attributes.get("style", ""))
        for name, value in (attributes | dict(style)).items():
            if name in COLOURS and re.match("#(?!([0-9a-fA-F]{3,4}){1,2}$)", value.strip()):
                self.report(f'{name}="{value}" is no colour')
            if name in ("fill", "stroke", "filter", "mask"):
                self.named += [(line, each) for each in re.findall(r"url\(#([^)]+)\)", value)]
            if name == "font-family" and tag in ("text", "tspan"):
                self.fonts.append((line, value))
        self.ids.add(attributes.get("id"))
        place = attributes.get("href") or attributes.get("xlink:href") or ""
        if place.startswith("#"):
            self.named.append((line, place[1:]))
        elif tag == "image" and re.fullmatch(r'[^":]+\.svg', place):
            self.placed.append(place)
        elif tag == "image" and not place.startswith("data:"):
            self.report(f"<image> needs a drawing of the content, such as art/portraits/tika.svg, and not '{place}'")

    def check_frame(self, attributes):
        """A picture has a pixel for each unit."""
        sides = [attributes.get(side, "100%") for side in ("width", "height")]
        if any(not re.fullmatch(r"[\d.]+(px|%)?", side) for side in sides):
            self.report(f"the drawing's size is {sides[0]} × {sides[1]}, and must be in pixels")
        frame = attributes.get("viewBox", "" if "%" in "".join(sides) else "0 0 1 1")
        if not re.fullmatch(rf"\s*{NUMBER}([\s,]+{NUMBER}){{3}}\s*", frame):
            self.report("the drawing needs a width and a height in pixels, or a viewBox of four numbers")

    def end(self, tag):
        if self.skipped:
            self.skipped.pop()


def problems_with_fonts(readers):
    """Another font would take the place of one that is not there."""
    fonts = [(path, line, names) for path, reader in readers.items() for line, names in reader.fonts]
    if not fonts:
        return
    installed = subprocess.run(["fc-list", "--format", "%{family},"], capture_output=True, text=True).stdout
    known = {"sans-serif", "serif", "monospace", *installed.split(",")}
    for path, line, names in fonts:
        if not known & {name.strip(" '\"") for name in names.split(",")}:
            yield f"{path}:{line}: the font {names} is not installed; turn the text into paths"


def refuse_wrong_drawings(content):
    problems, readers = [], {}
    for path in sorted(content.rglob("*.svg")):
        try:
            readers[path] = Reader(read_text(path))
            problems += [f"{path}:{line}: {problem}" for line, problem in readers[path].problems]
        except expat.ExpatError as error:
            problems.append(f"{path}:{error.lineno}: cannot be read: {expat.ErrorString(error.code)}")
    problems += problems_with_fonts(readers)
    placed = {path: [content / place for place in reader.placed] for path, reader in readers.items()}
    try:
        TopologicalSorter(placed).prepare()
    except CycleError as error:
        problems.append(f"{error.args[1][0]}: places itself, by way of {', '.join(map(str, error.args[1][1:]))}")
    if problems:
        raise ContentError("\n".join(problems))
