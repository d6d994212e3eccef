"""What the content build does with fonts."""
import io

from fontTools.ttLib import TTFont


def with_high_figures(file):
    """Returns the bytes of the font with figures as high as capitals, as tools/figures.conf does for pictures: the game's
    texts take what a font shows by default."""
    font = TTFont(file)
    high = {old: new for old, new in substitutions(font, "lnum") if "." not in old}
    for table in font["cmap"].tables if high else ():
        table.cmap.update({letter: high[glyph] for letter, glyph in table.cmap.items() if glyph in high})
    written = io.BytesIO()
    font.save(written)
    return written.getvalue()


def substitutions(font, feature):
    """Yields the pairs of glyphs that a feature of the font exchanges."""
    rules = font["GSUB"].table
    asked = {number for record in rules.FeatureList.FeatureRecord if record.FeatureTag == feature
             for number in record.Feature.LookupListIndex}
    for number in asked:
        for table in rules.LookupList.Lookup[number].SubTable:
            yield from getattr(table, "ExtSubTable", table).mapping.items()


def shared_letters(files):
    """Returns the letters that all these fonts can draw, without those that are invisible."""
    known = set.intersection(*(set(TTFont(file).getBestCmap()) for file in files))
    return "".join(letter for letter in map(chr, sorted(known)) if letter.isprintable())
