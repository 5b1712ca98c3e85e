#include <gtest/gtest.h>

#include "game/othergames/TagReader.h"

namespace lumaro {

// Describes the sections, for example "'words' <link> <>". Texts are in quotes. Tags show their type.
static std::string Told(const TagReader::Sections& sections) {
  std::string told;
  for (const auto& section : sections) {
    if (!told.empty()) told += " ";
    if (auto* tag = dynamic_cast<TagSplitSection_Tag*>(section.get())) told += "<" + tag->TagType() + ">";
    else told += "'" + static_cast<TagSplitSection_Text&>(*section).Text() + "'";
  }
  return told;
}

TEST(TagReader, ATextFallsIntoWordsAndTags) {
  const std::string link = R"([[{"tagType": "link", "data": []}]])";
  const struct {
    std::string text;
    TagReader::SplitOptions options;
    const char* expected;
  } cases[] = {
      {"", {}, ""},
      {"Read " + link + " now", {}, "'Read ' <link> ' now'"},
      {"Read " + link + " now", {.JustTags = true}, "<link>"},
      {link + " " + link, {}, "<link> ' ' <link>"},
      {"[[no json]]", {}, "<>"},
      {R"([[no json]][[{"tagType": 3}]])", {.RemoveInvalidTags = true}, ""},
      {"Above\n\n" + link + "\nBelow", {.RemoveNewlinesAroundTags = true}, "'Above\n' <link> 'Below'"},
      {"\n" + link, {.RemoveInvalidTags = true, .RemoveNewlinesAroundTags = true}, "<link>"},
      {"[[open\n]] " + link + " [[", {}, "'[[open\n]] ' <link> ' [['"}};
  for (auto& c : cases) EXPECT_EQ(Told(TagReader::SplitIntoSections(c.text, c.options)), c.expected) << c.text;
}

TEST(TagReader, WhoKnowsATagReadsItsData) {
  struct Picture {
    std::string url;
    int width;
    static Picture From(const TagFields& fields) {
      return {fields.Text("url"), static_cast<int>(fields.Number("width"))};
    }
  };
  auto root = TagSplitSection_Tag(R"({"tagType": "picture", "data": [{"url": "a.png", "width": 40}, {"url": 7}]})")
                  .GetData<Picture>();
  ASSERT_TRUE(root && root->data.size() == 2);
  EXPECT_EQ(Concat(root->data[0].url, root->data[0].width, "|", root->data[1].url, root->data[1].width), "a.png40|0");
  EXPECT_FALSE(TagSplitSection_Tag("{").GetData<Picture>());
}

TEST(TagReader, MarkersComeAndGo) {
  EXPECT_EQ(TagReaderExtensions::AddTagMarkers(" {} \n"), "[[{}]]");
  EXPECT_EQ(TagReaderExtensions::AddTagMarkers("  "), "[[]]");
  EXPECT_EQ(TagReaderExtensions::RemoveTagMarkersIfNecessary("[[]]"), "");
  EXPECT_EQ(TagReaderExtensions::RemoveTagMarkersIfNecessary("[one]"), "[one]");
}

}  // namespace lumaro
