#pragma once
#include "core/math/Color.h"

namespace engine {

// The look of a part of a text, and its link.
struct TextStyle {
  std::optional<Color> color;  // nullopt: the label's own colour
  bool bold = false;
  int link = -1, picture = -1;  // the index of a link in the label, and of an inline picture; -1: none
  bool operator==(const TextStyle&) const = default;
};

// The visible text after its tags were processed: <b>, <color=red>, <color="#ffd887">, <link="id">, <style="Link">,
// <br> and pictures, <sprite=3>. Unknown tags are removed. Text that only looks like a tag, as in "2 < 3", is kept. A
// tag that is never closed lasts until the end of the text, and a closing tag without an opening one has no effect.
struct Markup {
  static constexpr char16_t kPicture = 0xFFFC;  // represents an inline picture

  std::u16string text;
  // From `start` up to the next span.
  struct Span {
    int start;
    TextStyle style;
  };
  std::vector<Span> spans;
  std::vector<std::string> links;

  void Read(std::u16string_view source, bool plain);  // with `plain`, tags are shown as text
  const TextStyle& StyleAt(int unit) const;

  // Adds a style for <style="…">, which all texts can use from then on.
  static void DefineStyle(std::string name, TextStyle style);
};

}  // namespace engine
