#include "core/text/CharReplacer.h"

#include <gtest/gtest.h>

namespace core {

TEST(CharReplacer, FillsTheInnermostBracketsThatItKnows) {
  const struct {
    const char* text;
    DelimiterType type;
    CharReplacer values;
    const char* written;
  } cases[] = {
      {"Score: [score]", {}, CharReplacer().Bind("score", 1500), "Score: 1,500"},
      {"[a] [b] [a]", {}, CharReplacer().Bind("a", "x"), "x [b] x"},
      {"[a[b]]", {}, CharReplacer().Bind("b", "y"), "[ay]"},
      {"[a[b]]", {}, {}, "[a[b]]"},
      {"a] [b]", {}, CharReplacer().Bind("b", "y"), "a] y"},
      {"[x", {}, CharReplacer().Bind("x", "y"), "[x"},
      {"[]", {}, CharReplacer().Bind("", "e"), "e"},
      {"{n} [n]", DelimiterType::CurlyBracket, CharReplacer().Bind("n", 5), "5 [n]"},
      {"[n]", {}, CharReplacer().Bind("n", 1).Bind("n", 2), "2"},
      {"[a]", {}, CharReplacer().Bind("a", "[b]").Bind("b", "y"), "[b]"},
      {"[v]", {}, CharReplacer().Bind("v", 3.14159f), "3.14"}};
  for (auto& c : cases) {
    CharArray text("> ");
    c.values.WriteReplacedTo(text, c.text, c.type);
    EXPECT_EQ(text.ToString(), std::string("> ") + c.written) << c.text;
  }
  CharArray text;
  EXPECT_EQ(WriteReplaced(text, "[name] [other]", {{"name", "é"}}).ToString(), "é [other]");
}

TEST(CharReplacer, LendsBuffersAndNoticesWhoNeverClearsIt) {
  CharArray time("1:00"), text;
  CharReplacer values;
  values.Bind("time", time);
  time.Clear();
  time.Write("0:59");
  values.WriteReplacedTo(text, "[time]");
  EXPECT_EQ(text.ToString(), "0:59");
  for (int i = 0; i < 50; ++i) values.Bind("n", i);
  EXPECT_THROW(values.Bind("n", 51), InvalidOperationError);
}

}  // namespace core
