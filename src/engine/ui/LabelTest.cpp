#include <gtest/gtest.h>

#include "core/text/Utf16.h"
#include "engine/ui/Font.h"
#include "engine/ui/Label.h"
#include "engine/ui/text/Markup.h"

namespace engine {

// Describes a text. The effect of its tags is in brackets before each part.
static std::string Read(std::string_view source, bool plain = false) {
  Markup markup;
  markup.Read(ToUtf16(source), plain);
  std::string told;
  for (std::size_t i = 0; i < markup.spans.size(); ++i) {
    const auto& [start, style] = markup.spans[i];
    const std::size_t end = i + 1 < markup.spans.size() ? markup.spans[i + 1].start : markup.text.size();
    std::string words = style.bold ? "b" : "";
    if (style.color) words += Concat("#", style.color->r, style.color->g, style.color->b);
    if (style.link >= 0) words += "->" + markup.links[style.link];
    if (style.picture >= 0) words += Concat("pic", style.picture);
    if (!words.empty()) told += "[" + words + "]";
    told += ToUtf8(std::u16string_view(markup.text).substr(start, end - start));
    if (!words.empty()) told += "|";
  }
  return told;
}

TEST(Label, FollowsItsTagsAndShowsWhatIsNone) {
  Markup::DefineStyle("Link", {.color = Color{0, 0, 1}});
  const struct {
    const char *source, *shown;
  } cases[] = {
      {"a <b>fat</b> cat", "a [b]fat| cat"},
      {"<color=red>r</color><color=\"lime\">l</color><color=#0000ffff>b", "[#100]r|[#010]l|[#001]b|"},
      {"<b>x<color=red>y</b>z", "[b]x|[b#100]y|z"},
      {"<link=\"shop/1\"><style=\"Link\">buy</style></link> it", "[#001->shop/1]buy| it"},
      {"5 <sprite=2> <sprite=\"x\">", "5 [pic2]\uFFFC| "},
      {"one<br>two<BR/>", "one\ntwo\n"},
      {"<size=900><marquee x=\"1\">calm</marquee>", "calm"},
      {"2 < 3 > 1, <3, a<", "2 < 3 > 1, <3, a<"},
      {"</b></color>left", "left"},
      {"<b <b>new</b>", "<b [b]new|"},
      {"<color=#12>no</color><color=>colour", "nocolour"}};
  for (auto& c : cases) EXPECT_EQ(Read(c.source), c.shown) << c.source;
  EXPECT_EQ(Read("<b>Ann</b>", /*plain=*/true), "<b>Ann</b>");
}

TEST(Font, AMissingLetterIsTakenFromAFallback) {
  const auto load = [](const char* file) { return Font::FromFile(Concat("/usr/share/fonts/truetype/", file)); };
  const Ref<Font> own = load("manrope/Manrope-Bold.ttf"), signs = load("dejavu/DejaVuSans.ttf"),
                  chinese = load("droid/DroidSansFallbackFull.ttf");
  EXPECT_EQ(own->FindFor(U'\u2603'), own.get()) << "without fallbacks";
  own->fallbacks = {signs};
  Font::GlobalFallbacks() = {chinese};
  EXPECT_EQ(own->FindFor(U'A'), own.get());
  EXPECT_EQ(own->FindFor(U'\u2603'), signs.get());
  EXPECT_EQ(own->FindFor(U'\u6f22'), chinese.get());
  Font::GlobalFallbacks().clear();
  signs->fallbacks = {chinese};
  EXPECT_EQ(own->FindFor(U'\u6f22'), chinese.get()) << "a fallback of the fallback";
  EXPECT_EQ(own->FindFor(U'\U0010ffff'), own.get()) << "no font has it";
  const Ref<Font> heading = Font::FromFile("/usr/share/fonts/opentype/league-spartan/LeagueSpartan-ExtraBold.otf");
  heading->fallbacks = {own};
  EXPECT_EQ(heading->FindFor(U'\U0010ffff'), own.get()) << "the heading's own sign for it is blank";
}

TEST(Font, InvisibleSignsTakeNoSpace) {
  const Ref<Font> font = Font::FromFile("/usr/share/fonts/truetype/manrope/Manrope-Bold.ttf");
  font->fallbacks = {Font::FromFile("/usr/share/fonts/truetype/dejavu/DejaVuSans.ttf")};
  Label* label = SceneObject::Create("label")->AddComponent<Label>();
  label->SetTypeface(font);
  const auto look = [label](const char* text) {
    label->SetText(text);
    MeshBuilder mesh;
    label->PopulateMesh(mesh);
    return std::pair(label->PreferredSize().x, mesh.vertices.size());
  };
  EXPECT_EQ(look("i\u0307rem"), look("irem")) << "a lowered \u0130: the letter's font does not have the accent";
  EXPECT_EQ(look("D\u200E are"), look("D are")) << "the mark for left to right";
}

class LabelSize : public testing::Test {
 protected:
  // Every letter of this font is 0.602 ems wide.
  LabelSize() {
    label->SetTypeface(Font::FromFile("/usr/share/fonts/truetype/dejavu/DejaVuSansMono.ttf"));
    label->SetSize(100);
    label->SetLines({.lineHeight = 1});
  }
  Label* label = SceneObject::Create("label")->AddComponent<Label>();
};

TEST_F(LabelSize, BreaksLinesWhereTheLanguageDoes) {
  const struct {
    const char* text;
    float letters;
    int lines;
    const char* why;
  } cases[] = {
      {"one two three", 20, 1, "room for all"},
      {"one two three", 9, 2, "between words"},
      {"one two six ten", 5, 4, "not within a word that fits into a line"},
      {"one two   ", 7, 1, "spaces at the end need no room"},
      {"unbreakable", 5, 3, "within a word when it fits nowhere"},
      {"a\nb\n", 20, 3, "its own line ends, the last one too"},
      {"well-known", 6, 2, "after a hyphen"},
      {"e\u0301e\u0301e\u0301e\u0301", 2, 2, "never between a letter and its accent"},
      {"", 5, 1, "nothing is one line high"}};
  for (auto& c : cases) {
    label->SetText(c.text);
    EXPECT_EQ(label->PreferredSize(c.letters * 60.3f).y, 100 * static_cast<float>(c.lines)) << c.why;
  }
}

TEST_F(LabelSize, ShrinksALongLineThenWrapsItAndBreaksNoWord) {
  label->SetWraps(false);
  label->SetOverflow(TextOverflow::Shrink);
  const struct {
    const char* text;
    float letters, size, lines;
  } cases[] = {
      {"one two", 7, 100, 1},
      {"one two", 6, 100 * 6 / 7.0f, 1},
      {"one two", 5, 80, 2},
      {"unbreakable", 5, 100 * 5 / 11.0f, 1},
      {"an unbreakable", 5, 100 * 5 / 11.0f, 2}};
  for (auto& c : cases) {
    label->SetText(c.text);
    const float width = c.letters * 60.2f;
    EXPECT_NEAR(label->PreferredSize(width).y, c.size * c.lines, 0.2f) << c.text << " in " << c.letters;
    As<RectTransform>(label->Placement())->SetSizeDelta({width, 100});
    MeshBuilder mesh;
    label->PopulateMesh(mesh);
    for (const MeshBuilder::Vertex& vertex : mesh.vertices)
      ASSERT_LE(std::abs(vertex.position.x), width / 2 + 1) << c.text << " in " << c.letters;
  }
}

TEST_F(LabelSize, KnowsItsLettersPlaces) {
  auto* rect = As<RectTransform>(label->Placement());
  rect->SetSizeDelta({700, 100});
  label->SetText("abc");
  EXPECT_NEAR(label->PlaceOf(2).x, -350 + 2 * 60.2f, 0.1f);
  EXPECT_EQ(label->UnitAt({-350 + 2.2f * 60, 0}), 2);
  EXPECT_EQ(label->UnitAt({300, 0}), 3);
  label->SetText("<sprite=0>bc");
  EXPECT_NEAR(label->PlaceOf(2).x - label->PlaceOf(0).x, 110 + 60.2f, 0.1f) << "a picture is a single sign";
  label->SetText("שלום");
  for (int letter = 0; letter <= 4; ++letter) {
    if (letter > 0) EXPECT_LT(label->PlaceOf(letter).x, label->PlaceOf(letter - 1).x) << "runs to the left";
    EXPECT_EQ(label->UnitAt(label->PlaceOf(letter)), letter);
  }
  label->SetText("go <link=\"there\">there</link>");
  rect->SetPosition({350, 50, 0});  // the corner is at that of the screen
  EXPECT_EQ(label->LinkAt({4.5f * 60, 50}, nullptr), 0);
  EXPECT_EQ(label->LinkId(0), "there");
  EXPECT_EQ(label->LinkAt({60, 50}, nullptr), -1);
  label->SetText("go\n<link=\"there\">there</link>");
  const Vec2 secondLine = label->PlaceOf(4) + Vec2{350, 50};
  EXPECT_EQ(label->LinkAt(secondLine + Vec2{0, 20}, nullptr), 0);
}

// Whatever other players write in a name or message must stay within the place for names and messages.
TEST_F(LabelSize, ForeignTextStaysInItsPlace) {
  std::string piled = "a", wide, deep, letters;
  for (int i = 0; i < 4000; ++i) piled += "\u0301";
  for (int i = 0; i < 16000; ++i) wide += i % 7 ? "m" : " ";
  for (int i = 0; i < 5000; ++i) deep += "<b>";
  for (char32_t c = 0x4e00; c < 0x4e00 + 3000; ++c) letters += ToUtf8(std::u16string(1, static_cast<char16_t>(c)));
  const std::string texts[] = {
      piled,
      wide,
      deep + "x",
      letters,
      "\xff\xfe\xc0\xaf\xed\xa0\x80",
      "\u202e\u202d\u2066 right \u202e left",
      "\n\n\n\n\n\n",
      "\t\x01\x02\x7f"};
  auto* rect = As<RectTransform>(label->Placement());
  rect->SetSizeDelta({400, 120});
  label->plain = true;
  for (bool wraps : {false, true})
    for (const std::string& text : texts) {
      label->SetWraps(wraps);
      label->SetText(text);
      MeshBuilder mesh;
      label->PopulateMesh(mesh);
      for (const MeshBuilder::Vertex& vertex : mesh.vertices) {
        ASSERT_LE(std::abs(vertex.position.x), 200 + 40) << text.substr(0, 20);
        ASSERT_LE(std::abs(vertex.position.y), 60 + 60) << text.substr(0, 20);
      }
    }
}

}  // namespace engine
