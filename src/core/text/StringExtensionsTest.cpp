#include <gtest/gtest.h>

#include "core/text/StringExtensions.h"

namespace core {
namespace {

TEST(StringExtensions, OnlyWellFormedAbsoluteAddressesAreValid) {
  for (const char* valid : {"https://example.org/a%20b.png?x=1#top", "http://127.0.0.1:8000", "mailto:help@example.org",
                            "shipped://emoji/wave.json", "file:///tmp/a"})
    EXPECT_TRUE(IsValidURL(valid)) << valid;
  for (const char* invalid : {"", "images/a.png", "://example.org", "https://", "https:///a", "https://a b",
                              "https://a/%2", "https://a/%zz", "1http://a", "https://a/\n", "https:"})
    EXPECT_FALSE(IsValidURL(invalid)) << invalid;
}

TEST(StringExtensions, SearchAndReplace) {
  EXPECT_TRUE(Contains("Große ÜBUNG", "übung", StringComparison::IgnoreCase));
  EXPECT_FALSE(Contains("Große ÜBUNG", "übung", StringComparison::Ordinal));
  EXPECT_EQ(AllIndexesOf("aaaaa", "aa"), (std::vector<std::size_t>{0, 2}));
  EXPECT_TRUE(AllIndexesOf("aaaa", "").empty());
  EXPECT_EQ(ReplaceInsensitive("Song 1, SONG 22", "song (\\d+)", "#$1"), "#1, #22");
  EXPECT_THROW(ReplaceInsensitive("a", "(", ""), Error);
}

TEST(StringExtensions, XorRepeatsItsKeyAndUndoesItself) {
  EXPECT_EQ(XOR(u"abc", u"\x01\x02"), u"``b");
  EXPECT_EQ(XOR(XOR(u"Tür 🎵", u"key"), u"key"), u"Tür 🎵");
  EXPECT_EQ(XOR(u"abc", u""), u"abc");
}

TEST(StringExtensions, DecodeEscapesAndHexadecimalDigits) {
  EXPECT_EQ(ApplyTextFormatting(R"(a\nb\tc\x\)"), "a\nb\tc\\x\\");
  EXPECT_EQ(StringToByteArray("00fF1a"), (std::vector<std::uint8_t>{0, 255, 26}));
  EXPECT_THROW(StringToByteArray("abc"), Error);
}

}  // namespace
}  // namespace core
