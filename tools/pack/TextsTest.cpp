#include "Texts.h"

#include <gtest/gtest.h>

namespace {

// Returns the mistakes of a text with these translations.
std::string MistakesOf(const char* translations) {
  Json config = Json::parse(R"({
    "languages": [
      {"id": "en", "defaultCulture": "en-GB"}, {"id": "ru", "defaultCulture": "ru-RU"},
      {"id": "fr", "defaultCulture": "fr-FR"}],
    "translations": [{"id": "text"}]})");
  config["translations"][0]["translations"] = Json::parse(translations);
  std::string all;
  for (const Texts::Mistake& mistake : Texts::FindMistakes(config)) all += mistake.id + " " + mistake.what + "; ";
  return all;
}

TEST(Texts, AMistakeOfATranslationIsTold) {
  const struct {
    const char* translations;
    const char* mistakes;
  } cases[] = {
      {R"([{"key": "fr", "value": "Jouer"}, {"key": "en", "value": "Play"}])", ""},
      {R"([{"key": "fr", "value": "Jouer"}])", "text has no English text; "},
      {R"([{"key": "en", "value": "Play"}, {"key": "fre", "value": "Jouer"}])",
       R"(text has a text in "fre", which is the id of no language; )"},
      {R"([{"key": "en", "value": "Play"}, {"key": "fr", "value": "Jouer"}, {"key": "fr", "value": "Joue"}])",
       "text has two texts in fr; "},
      {R"([{"key": "en", "value": "Play"}, {"key": "fr"}])", "text has no text in fr; "},
      {R"([{"key": "en", "value": "[count] left"}, {"key": "fr", "value": "Encore [cuont]"}])",
       "text has other [placeholders] in fr; "},
      {R"([{"key": "en", "value": "[num] song[s]"}, {"key": "ru", "value": "Песни: [num]"}])", ""},
      {R"([{"key": "en", "value": "[song] is yours"}, {"key": "ru", "value": "Песня твоя"}])",
       "text has other [placeholders] in ru; "},
      {R"([{"key": "en", "value": "<link=\"terms\">Terms</link>"}, {"key": "fr", "value": "<link=\"terms\">Termes"}])",
       "text opens or closes a <link> too often in fr; "},
      {R"([{"key": "en", "value": "<link=\"a\">Terms</link>"}, {"key": "fr", "value": "<link=\"b\">Termes</link>"}])",
       "text has other links in fr; "},
      {R"([{"key": "en", "value": "<link=\"https://a.b/en\">Tips</link>"},
           {"key": "fr", "value": "<link=\"https://a.b/fr\">Conseils</link>"}])",
       ""},
      {R"([{"key": "en", "value": "<link=\"https://a.b/en\">Tips</link>"}, {"key": "fr", "value": "Conseils"}])",
       "text has other links in fr; "}};
  for (const auto& c : cases) EXPECT_EQ(MistakesOf(c.translations), c.mistakes) << c.translations;
}

TEST(Texts, ALanguageNeedsAKnownCultureAndItsMissingTextsAreCounted) {
  const Json config = Json::parse(R"({
    "languages": [{"id": "en", "defaultCulture": "en-GB"}, {"id": "fr", "defaultCulture": "xx-FR"}],
    "translations": [
      {"id": "play", "translations": [{"key": "en", "value": "Play"}, {"key": "fr", "value": "Jouer"}]},
      {"id": "name", "translationFlags": 1, "translations": [{"key": "en", "value": "Lumaro"}]},
      {"id": "back", "translations": [{"key": "en", "value": "Back"}]}]})");
  const std::vector<Texts::Mistake> mistakes = Texts::FindMistakes(config);
  ASSERT_EQ(mistakes.size(), 1u);
  EXPECT_EQ(mistakes[0].table + " " + mistakes[0].id + " " + mistakes[0].what,
            R"(languages fr has the unknown culture "xx-FR")");
  EXPECT_EQ(
      Texts::CountMissing(config), std::vector<std::string>{"Without a translation into fr: 1 of 2 texts, first back"});
}

}  // namespace
