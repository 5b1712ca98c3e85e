#include "engine/ui/text/TextFlow.h"

#include <unicode/ubidi.h>
#include <unicode/ubrk.h>
#include <unicode/uscript.h>
#include <unicode/utf16.h>

#include "engine/ui/text/FontFace.h"

namespace engine {

namespace {

constexpr char16_t kFirstRightToLeft = 0x590;
constexpr float kPictureWidth = 1.1f;  // in ems

struct CloseBreaks {
  void operator()(UBreakIterator* breaks) const { ubrk_close(breaks); }
};
UBreakIterator* LineBreaks() {
  static const std::unique_ptr<UBreakIterator, CloseBreaks> breaks = [] {
    UErrorCode status = U_ZERO_ERROR;
    return std::unique_ptr<UBreakIterator, CloseBreaks>(ubrk_open(UBRK_LINE, "", nullptr, 0, &status));
  }();
  return breaks.get();
}

// Letters of one script are shaped together. Spaces, digits and punctuation belong to the letters before them.
UScriptCode ScriptOf(char32_t character) {
  if (character < 0x80) return (character | 32) >= 'a' && (character | 32) <= 'z' ? USCRIPT_LATIN : USCRIPT_COMMON;
  UErrorCode status = U_ZERO_ERROR;
  const UScriptCode script = uscript_getScript(static_cast<UChar32>(character), &status);
  return U_FAILURE(status) || script == USCRIPT_INHERITED ? USCRIPT_COMMON : script;
}

}  // namespace

void TextFlow::Shape(const Markup& markup, const Font& font, Options options) {
  text = markup.text;
  glyphs.clear();
  softBreaksKnown = false;
  FindLevels();
  FindHardBreaks();

  // Finds runs with the same style, direction, script and font.
  const int length = static_cast<int>(text.size());
  std::size_t span = 0;
  const Font* runFont = &font;
  UScriptCode runScript = USCRIPT_COMMON;
  int start = 0;
  auto flush = [&](int end) {
    if (end > start)
      ShapeRun(start, end, levels.empty() ? 0 : levels[start], *runFont, markup.spans[span].style.bold, options);
    start = end;
  };
  for (int at = 0; at < length;) {
    int next = at;
    UChar32 character = 0;
    U16_NEXT(text.data(), next, length, character);
    const bool newSpan = span + 1 < markup.spans.size() && markup.spans[span + 1].start <= at;
    const bool newLevel = !levels.empty() && at > start && levels[at] != levels[start];
    if (newSpan || newLevel || breaks[at] == Chance::Must) flush(at);
    while (span + 1 < markup.spans.size() && markup.spans[span + 1].start <= at) ++span;
    if (text[at] == Markup::kPicture && markup.spans[span].style.picture >= 0) {
      flush(at);
      glyphs.push_back({.unit = at, .advance = kPictureWidth, .level = levels.empty() ? std::uint8_t{0} : levels[at]});
      start = next;
    } else {
      const UScriptCode script = ScriptOf(static_cast<char32_t>(character));
      // An accent uses the font of its letter. So does what only changes the letters beside it, such as their
      // direction.
      const bool joins = u_getCombiningClass(character) != 0 || character < 0x21 ||
                         u_hasBinaryProperty(character, UCHAR_DEFAULT_IGNORABLE_CODE_POINT);
      const Font* found = joins && at > start ? runFont : font.FindFor(static_cast<char32_t>(character));
      if (found != runFont || (script != USCRIPT_COMMON && runScript != USCRIPT_COMMON && script != runScript)) {
        flush(at);
        runScript = USCRIPT_COMMON;
      }
      runFont = found;
      if (script != USCRIPT_COMMON) runScript = script;
    }
    at = next;
  }
  flush(length);
}

void TextFlow::ShapeRun(int start, int end, std::uint8_t level, const Font& font, bool bold, Options options) {
  static Static<std::vector<FontFace::Placed>> run;
  run->clear();
  font.Face().Shape(text, start, end - start, level % 2, *run);
  for (const FontFace::Placed& placed : *run) {
    const char16_t unit = text[placed.unit];
    Glyph glyph{
        &font, placed.glyph, placed.unit, placed.advance + options.letterSpacing, placed.x, placed.y, level, bold};
    // The font has the letter, but not its accent. The box for a missing character would cover the next letter.
    const bool isMissingAccent = placed.glyph == 0 && font.HasCharacter(unit);
    if (unit < 0x20 || isMissingAccent) {  // line breaks and other control characters are invisible
      glyph.font = nullptr;
      glyph.advance = unit == u'\t' ? 4 * font.Face().digitWidth : 0;
    } else if (options.evenDigits && unit >= u'0' && unit <= u'9') {
      glyph.x += (font.Face().digitWidth - placed.advance) / 2;
      glyph.advance = font.Face().digitWidth + options.letterSpacing;
    }
    glyphs.push_back(glyph);
  }
}

void TextFlow::FindLevels() {
  levels.clear();
  if (std::ranges::all_of(text, [](char16_t unit) { return unit < kFirstRightToLeft; })) return;
  UErrorCode status = U_ZERO_ERROR;
  UBiDi* paragraphs = ubidi_openSized(static_cast<int>(text.size()), 0, &status);
  ubidi_setPara(paragraphs, text.data(), static_cast<int>(text.size()), UBIDI_DEFAULT_LTR, nullptr, &status);
  if (const UBiDiLevel* found = ubidi_getLevels(paragraphs, &status); found && U_SUCCESS(status))
    levels.assign(found, found + text.size());
  ubidi_close(paragraphs);
  if (std::ranges::all_of(levels, [](std::uint8_t level) { return level == 0; })) levels.clear();
}

void TextFlow::FindHardBreaks() {
  breaks.assign(text.size() + 1, Chance::None);
  for (std::size_t i = 0; i < text.size(); ++i)
    if (text[i] == u'\n' || text[i] == u'\u2028' || text[i] == u'\u2029') breaks[i + 1] = Chance::Must;
}

void TextFlow::FindSoftBreaks() {
  if (std::exchange(softBreaksKnown, true)) return;
  UErrorCode status = U_ZERO_ERROR;
  UBreakIterator* iterator = LineBreaks();
  ubrk_setText(iterator, text.data(), static_cast<int>(text.size()), &status);
  if (U_FAILURE(status)) return;
  for (int at = ubrk_next(iterator); at != UBRK_DONE; at = ubrk_next(iterator))
    if (breaks[at] == Chance::None) breaks[at] = Chance::May;
}

bool TextFlow::IsSpace(int glyph) const {
  const char16_t unit = text[glyphs[glyph].unit];
  return unit <= u' ' || unit == u'\u3000' || (unit >= u'\u2000' && unit <= u'\u200B');
}

void TextFlow::Break(float width, std::vector<Line>& lines) {
  lines.clear();
  if (std::isfinite(width)) FindSoftBreaks();
  const int count = static_cast<int>(glyphs.size());
  int first = 0, chance = 0;  // `chance` is the last glyph before which this line may end
  float pen = 0, seen = 0, seenAtChance = 0;
  auto end = [&](int at, float lineWidth) {
    lines.push_back({first, at, lineWidth});
    first = chance = at;
    pen = seen = seenAtChance = 0;
  };
  for (int i = 0; i < count; ++i) {
    const bool startsCharacter = i == 0 || glyphs[i].unit != glyphs[i - 1].unit;
    const Chance here = startsCharacter ? breaks[glyphs[i].unit] : Chance::None;
    if (here == Chance::Must && i > 0) end(i, seen);
    if (here == Chance::May) {
      chance = i;
      seenAtChance = seen;
    }
    const bool space = IsSpace(i);
    if (!space && startsCharacter && i > first && pen + glyphs[i].advance > width + 1e-4f) {
      if (chance > first) {
        i = chance;  // the next line starts there
        end(i, seenAtChance);
      } else {
        end(i, seen);
      }
    }
    pen += glyphs[i].advance;
    if (!IsSpace(i)) seen = pen;
  }
  end(count, seen);
  // The text ends with a line break, so there is one more, empty line.
  if (!text.empty() && breaks[text.size()] == Chance::Must) end(count, 0);
}

float TextFlow::WidestWord() {
  FindSoftBreaks();
  float widest = 0, pen = 0;
  for (int i = 0; i < static_cast<int>(glyphs.size()); ++i) {
    const bool startsCharacter = i == 0 || glyphs[i].unit != glyphs[i - 1].unit;
    if (startsCharacter && breaks[glyphs[i].unit] != Chance::None) pen = 0;
    pen += glyphs[i].advance;
    if (!IsSpace(i)) widest = std::max(widest, pen);
  }
  return widest;
}

void TextFlow::Arrange(const Line& line, std::vector<int>& order) const {
  order.clear();
  for (int i = line.first; i < line.end; ++i) order.push_back(i);
  if (levels.empty()) return;
  std::uint8_t highest = 0;
  for (int i : order) highest = std::max(highest, glyphs[i].level);
  for (std::uint8_t level = highest; level > 0; --level)  // reverses each run with this level or a higher one
    for (auto start = order.begin(); start != order.end();) {
      auto within = [&](int i) { return glyphs[i].level >= level; };
      start = std::find_if(start, order.end(), within);
      auto stop = std::find_if_not(start, order.end(), within);
      std::reverse(start, stop);
      start = stop;
    }
}

void TextFlow::Shorten(Line& line, float width) const {
  float pen = 0;
  for (int i = line.first; i < line.end; ++i) {
    pen += glyphs[i].advance;
    if (pen <= width) continue;
    while (i > line.first && glyphs[i].unit == glyphs[i - 1].unit) --i;
    while (i > line.first && IsSpace(i - 1)) --i;
    line.end = i;
    break;
  }
  line.width = 0;
  for (int i = line.first; i < line.end; ++i) line.width += glyphs[i].advance;
}

}  // namespace engine
