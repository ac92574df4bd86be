"""Makes the desk's icon fonts anew after a sign was added to src/styles/icons/signs.txt.

The whole emoji font would stop the console for half a second at its start. Needs: pip install fonttools brotli
"""

from pathlib import Path

from fontTools.subset import Options, Subsetter, save_font
from fontTools.ttLib import TTFont

FONTS = Path("node_modules/@fontsource")
ICONS = Path("src/styles/icons")

# Signs that the symbol font lacks, and the ones that stand in for them.
STAND_INS = {"⧉": "🗗", "⛶": "🗖", "⌗": "▦", "⫷": "⏴", "⫸": "⏵", "→": "🡒", "↔": "🡘", "↕": "🡙", "↗": "🡕", "↖": "🡔",
             "↘": "🡖", "↙": "🡗", "↩": "⮌", "↺": "⭯", "↻": "⭮", "⇄": "⮂", "▸": "⏵", "▾": "⏷", "＋": "🞣"}


def keep(signs: str, source: str, target: str, stand_ins: dict[str, str]) -> None:
    font = TTFont(FONTS / source)
    glyphs = font.getBestCmap()
    for table in font["cmap"].tables:
        if table.isUnicode() and table.format in (4, 12):
            fits = {sign: other for sign, other in stand_ins.items() if table.format == 12 or ord(sign) < 0x10000}
            table.cmap.update({ord(sign): glyphs[ord(other)] for sign, other in fits.items()})
    options = Options(flavor="woff2", layout_features=[], drop_tables=["SVG", "GSUB", "vhea", "vmtx"])
    subsetter = Subsetter(options)
    subsetter.populate(text=signs + "".join(stand_ins))
    subsetter.subset(font)
    save_font(font, ICONS / target, options)


symbols, emoji = (ICONS / "signs.txt").read_text().splitlines()
keep(symbols, "noto-sans-symbols-2/files/noto-sans-symbols-2-symbols-400-normal.woff2", "symbols.woff2", STAND_INS)
keep(emoji, "noto-color-emoji/files/noto-color-emoji-emoji-400-normal.woff2", "emoji.woff2", {})
