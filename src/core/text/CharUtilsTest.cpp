#include <gtest/gtest.h>

#include "core/storage/Files.h"
#include "core/text/Base64.h"
#include "core/text/CharUtils.h"
#include "core/text/StringUtils.h"

namespace core {

TEST(CharUtils, NamesAreLettersAndSingleSpaces) {
  const struct {
    const char* name;
    bool valid;
  } cases[] = {{"हिन्दी", true}, {"i\u0307rem", true}, {"\u0307a", false}, {"a \u0307", false},
               {"ab cd", true}, {" ab cd", false},    {"ab  cd", false},  {"ab ", true},
               {"ab!", false},  {"", true},           {"Zoë 七", true},   {"a\U0001F3B5", false}};
  for (auto& c : cases) EXPECT_EQ(IsValidNameInput(c.name), c.valid) << c.name;
  EXPECT_FALSE(StringMeetsLength("ab"));
  EXPECT_TRUE(StringMeetsLength("七"));
}

TEST(CharUtils, TellsAndDropsKindsOfCharacters) {
  const struct {
    char16_t ch;
    const char* block;
  } cases[] = {{u'A', "Basic Latin"}, {0xE9, "Latin-1 Supplement"}, {0x3042, "Hiragana"}, {0xD83D, "High Surrogates"},
               {0x0860, nullptr},     {0xFFFF, "Specials"}};
  for (auto& c : cases) EXPECT_STREQ(GetCharacterRangeName(c.ch), c.block) << int(c.ch);
  EXPECT_EQ(RemoveSurrogatePairs("é\U0001F3B5b"), "é*?*b");
  EXPECT_EQ(RemoveSymbols("a-b é\U0001F3B5!"), "ab é");
  EXPECT_EQ(TrimWhitespace("\t\u3000 é \u3000"), "é");
  EXPECT_EQ(TrimWhitespace(" \u3000"), "");
  EXPECT_EQ(ToLower("Ab ÉΣЖ七\U0001F3B5"), "ab éσж七\U0001F3B5");
}

TEST(StringUtils, ListsMayHaveSpacesAndGaps) {
  using Pieces = std::vector<std::string>;
  EXPECT_EQ(SplitByComma(" 1 , 2,3 "), (Pieces{"1", "2", "3"}));
  EXPECT_EQ(SplitByComma("a,,b,"), (Pieces{"a", "", "b", ""}));
  EXPECT_EQ(SplitByComma("   "), Pieces{""});
  EXPECT_EQ(SplitBy('-', ""), Pieces{});
  EXPECT_EQ(SplitToIntByComma("1, -2 ,+3"), (std::vector{1, -2, 3}));
  EXPECT_EQ(SplitToFloatByComma("1.5,-2e1"), (std::vector{1.5f, -20.f}));
  for (const char* wrong : {"1,,2", "1;2", "99999999999", "1.5"})
    EXPECT_THROW(SplitToIntByComma(wrong), Error) << wrong;
}

TEST(Base64, ComesBackAsItWas) {
  const struct {
    const char* text;
    const char* base64;
  } cases[] = {{"", ""}, {"a", "YQ=="}, {"ab", "YWI="}, {"abc", "YWJj"}, {"\xFF\xFE~?", "//5+Pw=="}};
  for (auto& c : cases) {
    EXPECT_EQ(ToBase64(c.text), c.base64);
    Bytes bytes = FromBase64(c.base64);
    EXPECT_EQ(std::string(bytes.begin(), bytes.end()), c.text);
  }
  EXPECT_EQ(TextFromBase64("YcM="), "a\uFFFD");
  for (const char* wrong : {"YWJ", "Y=Jj", "YWJ\n", "====", "="}) EXPECT_THROW(FromBase64(wrong), Error) << wrong;
}

}  // namespace core
