#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// A font file. It finds the glyphs for a text and draws them. Lengths are in ems, so they are valid for every size.
class FontFace {
 public:
  static std::unique_ptr<FontFace> Open(const std::string& path);  // null if the file is not a font
  ~FontFace();

  struct Placed {
    std::uint32_t glyph = 0;
    int unit = 0;  // the position of the glyph's character in the text
    float advance = 0, x = 0, y = 0;
  };
  // Finds the glyphs for a part of the text, in the order of its characters. Right-to-left text runs to the left.
  void Shape(std::u16string_view text, int start, int length, bool rightToLeft, std::vector<Placed>& into) const;
  bool Has(char32_t character) const;

  struct Picture {
    int width = 0, height = 0;           // pixels
    int left = 0, top = 0;               // the position of its corner, relative to the pen; up is positive
    std::vector<std::uint8_t> coverage;  // the top row comes first
  };
  Picture Draw(std::uint32_t glyph, int pixelsPerEm, bool bold) const;

  float capHeight = 0.7f, lineHeight = 1.2f, digitWidth = 0.6f;
  bool hasMissingSign = false;  // whether the glyph for a missing character is visible
  std::string path;             // of its file

 private:
  FontFace() = default;
  struct Handles;
  std::unique_ptr<Handles> handles;
};

}  // namespace engine
