#pragma once
#include "core/text/Concat.h"
#include "logic/RuleRecords.h"
#include "model/sharedlang.h"

namespace lumaro::logic {

// The few texts that the rules create themselves. They are always in English, because the server has no other language.
//   VexorLang::Tran(item->titleLoc()).Bind("song", song->idLabel).Bind("count", 3).GetText()
class VexorLangTranslation {
 public:
  explicit VexorLangTranslation(std::string text) : text(std::move(text)) {}

  // Fills a placeholder in any of the forms [key], {key}, (key) and <key>.
  VexorLangTranslation& Bind(std::string_view key, std::string_view value);
  VexorLangTranslation& Bind(std::string_view key, const char* value) { return Bind(key, std::string_view(value)); }
  VexorLangTranslation& Bind(std::string_view key, int value) { return Bind(key, std::string_view(Concat(value))); }
  VexorLangTranslation& Bind(std::string_view key, const sharedlang::Translation* translation);
  const std::string& GetText() const { return text; }

 private:
  std::string text;
};

struct VexorLang {
  static VexorLangTranslation Tran(const sharedlang::Translation* translation);  // empty if there is no English text
};

struct StringExtensions {
  static int GetLengthWithoutFormatting(std::string_view text);  // without <tags>, in UTF-16 units
  static std::string GetEnglishStringOrAny(const sharedlang::Translation* translation);
};

}  // namespace lumaro::logic
