#pragma once
#include "core/geometry/Color.h"

namespace engine {

// How a stretch of text looks and what it leads to.
struct TextStyle {
  std::optional<Color> color;  // none: the label's own
  bool bold = false;
  int link = -1, picture = -1;  // of the label's links; of the pictures that texts may show
  bool operator==(const TextStyle&) const = default;
};

// What a text shows once its tags are followed: <b>, <color=red>, <color="#ffd887">, <link="id">, <style="Link">, <br>
// and pictures, <sprite=3>. Tags that nobody knows are left out. What only looks like one, as in "2 < 3", is text. A
// tag that is not closed ends with the text; one that closes nothing does nothing.
struct Markup {
  static constexpr char16_t kPicture = 0xFFFC;  // stands for an inline picture

  std::u16string text;
  // up to the next one
  struct Span {
    int start;
    TextStyle style;
  };
  std::vector<Span> spans;
  std::vector<std::string> links;

  void Read(std::u16string_view source, bool plain);  // plain: every tag is text
  const TextStyle& StyleAt(int unit) const;

  // For <style="…">: known to all texts from then on.
  static void DefineStyle(std::string name, TextStyle style);
};

}  // namespace engine
