// Arranges texts of the server and of other players, with tags and in all languages. The first two bytes choose the
// style and the width.
#include "core/testing/Fuzz.h"
#include "core/text/CharArray.h"
#include "core/text/CharReplacer.h"
#include "core/text/CharUtils.h"
#include "core/text/StringExtensions.h"
#include "core/text/Utf16.h"
#include "engine/ui/Font.h"
#include "engine/ui/Label.h"
#include "engine/ui/text/Markup.h"
#include "engine/ui/text/TextFlow.h"
#include "engine/ui/text/Unicode.h"

using namespace engine;

void Prepare(FuzzSeeds& seeds) {
  Label::DefaultTypeface();
  for (const char* text :
       {"Hello <b>Anna</b> <color=#ffd887>12</color> <sprite=3> <link=\"a\">x</link><br>2 < 3",
        "مرحبا 123 <b>שלום</b> abc", "こんにちは世界 ひ\u3099 🎵👩‍👩‍👧",
        "[score] points for [name]\n\tline", "a\u0301\u0302\u202e abc \u2067x\u2069"})
    seeds.Add(Concat("\2\x40", text));
}

static void Arrange(const std::u16string& units, std::uint8_t style, float width) {
  Markup markup;
  markup.Read(units, style & 1);
  for (int at = 0; at < std::ssize(markup.text); at += 7) markup.StyleAt(at);
  TextFlow flow;
  flow.Shape(markup, *Label::DefaultTypeface(), {bool(style & 2), 0});
  std::vector<TextFlow::Line> lines;
  std::vector<int> order;
  for (const float each : {width, 0.0f, std::numeric_limits<float>::infinity()}) {
    flow.Break(each, lines);
    for (TextFlow::Line& line : lines) {
      flow.Arrange(line, order);
      flow.Shorten(line, 3);
    }
  }
}

// Names and searches.
static void Check(std::string_view text) {
  IsValidNameInput(text);
  StringMeetsLength(text, 3, 2);
  RemoveSymbols(text);
  RemoveSurrogatePairs(text, "?");
  FoldCase(ToLower(TrimWhitespace(text)));
  IsValidURL(text);
  ApplyTextFormatting(text);
  StringHash32(text);
  std::string kept;
  AssignUtf8(kept, text);
  Utf16Prefix(kept, 12);
  CharArray target;
  CharReplacer().Bind("score", 12).Bind("name", text.substr(0, 20)).WriteReplacedTo(target, text);
  target.ToString();
}

void Try(FuzzInput input) {
  if (input.size() < 2) return;
  const std::string_view text = TextOf(input.subspan(2));
  std::u16string units;
  AssignUnits(units, text);
  Arrange(units, input[0], static_cast<float>(input[1]) / 4);
  std::string back;
  AssignText(back, units);
  if (text.size() < 2000) Check(text);
}
