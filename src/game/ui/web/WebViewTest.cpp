/*
 * Checks the functions for web addresses with tables of inputs and expected results. They work on
 * text alone, so no web view, dialog or running game is needed.
 */
#include "engine/app/ScriptedServices.h"
#include "game/ui/web/VqxWebView.h"
#include "game/ui/web/WebAddress.h"
#include "gtest/gtest.h"

namespace lumaro {

namespace {

TEST(WebAddress, APatternFitsOnlyTheWholeAddress) {
  // The rows cover a star that matches nothing, a star inside the input, a dot that only matches a
  // dot, and a longer address without a star in the pattern. "abcbcd" only fits if the star grows
  // after a first failed attempt.
  const struct {
    const char *input, *pattern;
    bool fits;
  } cases[] = {
      {"https://a.b/done", "https://a.b/done*", true},
      {"https://a.b/done?code=1&x=*", "https://a.b/done*", true},
      {"https://a.b/dome?code=1", "https://a.b/done*", false},
      {"https://aXb/done", "https://a.b/done*", false},
      {"https://a.b/done?x", "https://a.b/done", false},
      {"abcbcd", "a*bcd", true},
      {"abcbce", "*bc*d", false},
      {"", "*", true},
      {"", "a", false}};
  for (auto& c : cases) EXPECT_EQ(IsMatch(c.input, c.pattern), c.fits) << c.input << " " << c.pattern;
}

TEST(WebAddress, TheQueryIsReadAndKeptOutOfLogs) {
  // One address holds several cases: "%2B" is a plus, "+" is a space and "%zz" is no code and
  // stays. The second "code" and the one after "#" must be ignored.
  const char* url = "https://a.b/done?first=&code=a%2Bb+c%zz&code=2#code=3";
  EXPECT_EQ(QueryParameter(url, "code"), "a+b c%zz");
  // A parameter with an empty value and a missing one give the same result, so callers cannot tell
  // them apart.
  EXPECT_EQ(QueryParameter(url, "first"), "");
  EXPECT_EQ(QueryParameter(url, "state"), "");
  // Without a "?" there is no query, even if the path looks like a parameter.
  EXPECT_EQ(QueryParameter("https://a.b/code=1", "code"), "");
  EXPECT_EQ(WithoutQuery(url), "https://a.b/done");
}

TEST(WebAddress, OnlySafePagesAreLoaded) {
  const std::pair<const char*, bool> cases[] = {
      {"https://a.b", true},
      {"HTTPS://a.b", true},
      {"http://127.0.0.1:8001/", true},
      {"http://localhost?x", true},
      {"http://a.b", false},
      {"http://127.0.0.1.evil.org", false},
      {"http://localhost@a.b/", false},
      {"file:///etc/passwd", false},
      {"javascript:alert(1)", false}};
  for (const auto& [url, isSafe] : cases) EXPECT_EQ(IsSafeWebAddress(url), isSafe) << url;
}

}  // namespace

}  // namespace lumaro
