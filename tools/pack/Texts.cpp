#include "Texts.h"

#include <algorithm>
#include <functional>
#include <map>
#include <regex>
#include <set>

#include "core/text/Concat.h"
#include "core/text/Culture.h"

namespace {

constexpr const char* kEnglish = "en";

// The game fills in some words and spaces as English needs them, each beside another value: "3 songs", "jazz song".
// Translations may leave them out: "Песни: 3".
const std::map<std::string, std::string> kHelpersOfEnglish{
    {"[s]", "[num]"}, {"[song]", "[numSongs]"}, {"[songText]", "[amount]"}, {"[optionalSpace]", "[name]"}};

std::set<std::string> Matches(const std::string& text, const std::regex& what) {
  return {std::sregex_token_iterator(text.begin(), text.end(), what), {}};
}

std::set<std::string> PlaceholdersOf(const std::string& text) {  // such as [count]
  static const std::regex kPlaceholder(R"(\[\w+\])");
  return Matches(text, kPlaceholder);
}

// Only the number of web pages counts, because each language can have its own.
std::multiset<std::string> LinksOf(const std::string& text) {
  static const std::regex kLink("<link=[^<>]*>");
  std::multiset<std::string> links;
  for (const std::string& link : Matches(text, kLink))
    links.insert(link.find("://") == std::string::npos ? link : "a web page");
  return links;
}

// A value would be missing in a translation without its placeholder.
bool HasThePlaceholdersOf(const std::string& english, const std::string& translation) {
  const std::set<std::string> wanted = PlaceholdersOf(english), found = PlaceholdersOf(translation);
  const auto mayBeMissing = [&](const std::string& placeholder) {
    const auto helper = kHelpersOfEnglish.find(placeholder);
    return helper != kHelpersOfEnglish.end() && wanted.contains(helper->second);
  };
  return std::ranges::includes(wanted, found) && std::ranges::all_of(wanted, [&](const std::string& placeholder) {
           return found.contains(placeholder) || mayBeMissing(placeholder);
         });
}

// Returns the name of a tag that is opened more or less often than it is closed. Empty: there is none.
std::string UnevenTagIn(const std::string& text) {
  static const std::regex kTag("<(/?)(b|color|link|style)\\b[^<>]*>");
  std::map<std::string, int> open;
  for (std::sregex_iterator tag(text.begin(), text.end(), kTag), end; tag != end; ++tag)
    open[(*tag)[2]] += (*tag)[1].length() > 0 ? -1 : 1;
  const auto uneven = std::ranges::find_if(open, [](const auto& each) { return each.second != 0; });
  return uneven == open.end() ? "" : uneven->first;
}

std::string WordsOf(const Json& translation) { return translation.value("value", ""); }

Json RowsOf(const Json& langConfig, const char* table) { return langConfig.value(table, Json::array()); }

auto IsIn(const std::string& language) {
  return [language](const Json& words) { return words.value("key", "") == language; };
}

std::set<std::string> IdsOfLanguages(const Json& langConfig) {
  std::set<std::string> ids;
  for (const Json& language : RowsOf(langConfig, "languages")) ids.insert(language.at("id"));
  return ids;
}

// Calls `complain` for each mistake of a text.
void CheckText(const Json& translations, const std::set<std::string>& languages,
               const std::function<void(const std::string&)>& complain) {
  const auto english = std::ranges::find_if(translations, IsIn(kEnglish));
  // Players would read the text's id.
  if (english == translations.end() || WordsOf(*english).empty()) return complain("has no English text");
  std::set<std::string> seen;
  for (const Json& each : translations) {
    const std::string language = each.value("key", ""), words = WordsOf(each), unevenTag = UnevenTagIn(words);
    if (!languages.contains(language))
      complain(core::Concat("has a text in \"", language, "\", which is the id of no language"));
    else if (!seen.insert(language).second) complain("has two texts in " + language);
    else if (words.empty()) complain("has no text in " + language);
    else if (!HasThePlaceholdersOf(WordsOf(*english), words)) complain("has other [placeholders] in " + language);
    else if (!unevenTag.empty()) complain(core::Concat("opens or closes a <", unevenTag, "> too often in ", language));
    else if (LinksOf(words) != LinksOf(WordsOf(*english))) complain("has other links in " + language);
  }
}

}  // namespace

std::vector<Texts::Mistake> Texts::FindMistakes(const Json& langConfig) {
  std::vector<Mistake> mistakes;
  for (const Json& language : RowsOf(langConfig, "languages")) {
    const std::string culture = language.value("defaultCulture", "");
    // Numbers and dates would keep the form of another language.
    if (!core::Culture::Named(culture))
      mistakes.push_back({"languages", language.at("id"), core::Concat("has the unknown culture \"", culture, "\"")});
  }
  const std::set<std::string> languages = IdsOfLanguages(langConfig);
  for (const Json& text : RowsOf(langConfig, "translations"))
    CheckText(RowsOf(text, "translations"), languages, [&](const std::string& what) {
      mistakes.push_back({"translations", text.at("id"), what});
    });
  return mistakes;
}

std::vector<std::string> Texts::CountMissing(const Json& langConfig) {
  Json texts = RowsOf(langConfig, "translations");
  std::erase_if(texts.get_ref<Json::array_t&>(), [](const Json& text) {
    return text.value("translationFlags", 0) == kNotTranslated;
  });
  std::vector<std::string> lines;
  for (const std::string& language : IdsOfLanguages(langConfig)) {
    std::vector<std::string> missing;
    for (const Json& text : texts)
      if (std::ranges::none_of(RowsOf(text, "translations"), IsIn(language))) missing.push_back(text.at("id"));
    if (!missing.empty())
      lines.push_back(core::Concat("Without a translation into ", language, ": ", missing.size(), " of ", texts.size(),
                                   " texts, first ", missing[0]));
  }
  return lines;
}
