#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// One font file: which glyphs a text takes, and what they look like. Lengths are in ems, so they serve every size.
class FontFace {
 public:
  static std::unique_ptr<FontFace> Open(const std::string& path);  // none when it is no font
  ~FontFace();

  struct Placed {
    std::uint32_t glyph = 0;
    int unit = 0;  // of the text: where its character begins
    float advance = 0, x = 0, y = 0;
  };
  // Glyphs of a part of the text, in the order of its characters. Those of right-to-left text run to the left.
  void Shape(std::u16string_view text, int start, int length, bool rightToLeft, std::vector<Placed>& into) const;
  bool Has(char32_t character) const;

  struct Picture {
    int width = 0, height = 0;           // pixels
    int left = 0, top = 0;               // of its corner, from the pen; upwards
    std::vector<std::uint8_t> coverage;  // rows from the top
  };
  Picture Draw(std::uint32_t glyph, int pixelsPerEm, bool bold) const;

  float capHeight = 0.7f, lineHeight = 1.2f, digitWidth = 0.6f;
  std::string path;  // of its file

 private:
  FontFace() = default;
  struct Handles;
  std::unique_ptr<Handles> handles;
};

}  // namespace engine
