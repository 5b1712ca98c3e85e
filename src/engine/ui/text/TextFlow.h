#pragma once
#include "engine/ui/Font.h"
#include "engine/ui/text/Markup.h"

namespace engine {

// Converts a text to glyphs and breaks it into lines. All lengths are in ems, so the glyphs depend only on the text and
// its font.
class TextFlow {
 public:
  struct Glyph {
    const Font* font = nullptr;  // null: an inline picture
    std::uint32_t id = 0;
    int unit = 0;  // the position of the glyph's character in the text
    float advance = 0, x = 0, y = 0;
    std::uint8_t level = 0;  // odd: right to left
    bool bold = false;
  };
  struct Line {
    int first = 0, end = 0;  // the range of its glyphs
    float width = 0;         // without the spaces at its end
  };
  struct Options {
    bool evenDigits = false;  // makes each digit as wide as "0", so that changing numbers do not move
    float letterSpacing = 0;
  };

  void Shape(const Markup& markup, const Font& font, Options options);
  const std::vector<Glyph>& Glyphs() const { return glyphs; }
  // Breaks the text into lines of this width, where its language allows it. A word is only broken if it is longer than
  // a line.
  void Break(float width, std::vector<Line>& lines);
  float WidestWord();  // returns the width in which no word is broken
  // Returns the glyphs of a line from left to right.
  void Arrange(const Line& line, std::vector<int>& order) const;
  // Removes glyphs from the end of the line until it fits.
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
  std::vector<std::uint8_t> levels;  // the level of each unit; empty if the whole text runs from left to right
  std::vector<Chance> breaks;        // whether a line may end before each unit
  bool softBreaksKnown = false;
};

}  // namespace engine
