#pragma once
#include "engine/ui/Font.h"
#include "engine/ui/text/Markup.h"

namespace engine {

// A text as glyphs, and how they fall into lines. All lengths are in ems, so only the text and its font settle the
// glyphs.
class TextFlow {
 public:
  struct Glyph {
    const Font* font = nullptr;  // none: an inline picture
    std::uint32_t id = 0;
    int unit = 0;  // of the text: where its character begins
    float advance = 0, x = 0, y = 0;
    std::uint8_t level = 0;  // odd: runs to the left
    bool bold = false;
  };
  struct Line {
    int first = 0, end = 0;  // glyphs
    float width = 0;         // without the spaces at its end
  };
  struct Options {
    bool evenDigits = false;  // each as wide as "0", so that counters do not tremble
    float letterSpacing = 0;
  };

  void Shape(const Markup& markup, const Font& font, Options options);
  const std::vector<Glyph>& Glyphs() const { return glyphs; }
  // Lines no longer than this, broken where the language allows it, inside a word only when it does not fit at all.
  void Break(float width, std::vector<Line>& lines);
  // The glyphs of a line from left to right.
  void Arrange(const Line& line, std::vector<int>& order) const;
  // As many glyphs from the line's start as fit.
  void Shorten(Line& line, float width) const;

 private:
  enum class Chance : std::uint8_t { None, May, Must };
  void FindLevels();
  void FindHardBreaks();
  void FindSoftBreaks();
  void ShapeRun(int start, int end, std::uint8_t level, const Font& font, bool bold, Options options);
  bool IsSpace(int glyph) const;

  std::u16string text;
  std::vector<Glyph> glyphs;
  std::vector<std::uint8_t> levels;  // of each unit; none: all from left to right
  std::vector<Chance> breaks;        // before each unit
  bool softBreaksKnown = false;
};

}  // namespace engine
