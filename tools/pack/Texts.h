#pragma once
#include <nlohmann/json.hpp>
#include <string>
#include <vector>

using Json = nlohmann::ordered_json;

// Checks the languages of the game and the texts that players read. Both are tables of the database LangConfig.
struct Texts {
  struct Mistake {
    std::string table, id;  // of the text or language
    std::string what;       // follows the id: "has no English text"
  };
  static std::vector<Mistake> FindMistakes(const Json& langConfig);

  static constexpr int kNotTranslated = 1;  // "translationFlags" of a name that is the same in all languages
  // Returns a line for each language that lacks texts. Its players read these texts in English.
  static std::vector<std::string> CountMissing(const Json& langConfig);
};
